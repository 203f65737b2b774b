/*
 * Renders the thread page in a test router, to check when the customer can answer and that two
 * threads never mix. Answers are given per channel id, either as a list or as a promise that the
 * test settles later. Changing the route parameter then switches threads while the page stays
 * open.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { router } from 'expo-router';
import { renderRouter } from 'expo-router/testing-library';
import type { ChannelMessage, MessagingRepository } from '@/core/contracts/messaging';
import { MessageThreadScreen } from '@/features/account/messages/MessageThreadScreen';
import { settle } from '@/ui/testing';

const from = (channelId: string, sender: ChannelMessage['sender']): ChannelMessage[] => [
  { id: '1', channelId, sender, text: `About ${channelId}`, createdAt: 'yesterday', read: false },
];

/**
 * The first key of `answers` is the thread that opens, so the order of the keys matters.
 */
async function open(answers: Record<string, ChannelMessage[] | Promise<ChannelMessage[]>>) {
  const repository = {
    getMessages: async (id: string) => answers[id] ?? [],
    markRead: async () => {},
    markMessageRead: () => Promise.reject(new Error('offline')),
  } as unknown as MessagingRepository;
  await renderRouter(
    { 'messages/[id]': () => <MessageThreadScreen repository={repository} /> },
    { initialUrl: `/messages/${Object.keys(answers)[0]}` },
  );
  await settle();
}

// An empty thread can't be answered either, just like one with messages of the system only.
test.each([
  ['system', from('system', 'system'), 'Velmora · yesterday', false],
  ['consult:new', [], 'No messages yet', false],
  ['consult:1', from('consult:1', 'support'), 'Support · yesterday', true],
])('%s can be answered only when somebody reads it', async (id, messages, shown, canAnswer) => {
  await open({ [id]: messages });
  screen.getByText(shown);
  expect(!!screen.queryByLabelText('Message')).toBe(canAnswer);
});

test('a thread never shows the messages of another one', async () => {
  let arrive: (messages: ChannelMessage[]) => void = () => {};
  // Thread a stays unanswered until `arrive` is called, so its messages can come after the switch
  // to b.
  await open({ a: new Promise((resolve) => (arrive = resolve)), b: from('b', 'support') });
  // The composer is already there while the messages load, so a draft can exist before the switch.
  await fireEvent.changeText(screen.getByLabelText('Message'), 'A secret for a');
  await act(() => router.setParams({ id: 'b' }));
  await settle();
  await act(() => arrive(from('a', 'support')));
  await settle();
  screen.getByText('About b');
  expect(screen.queryByText('About a')).toBeNull();
  // The draft for a must not be carried into b, where it could be sent to the wrong channel.
  expect(screen.getByLabelText('Message').props.value).toBe('');
});
