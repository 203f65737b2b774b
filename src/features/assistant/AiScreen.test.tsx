/*
 * Plays one guest's visit in a test router that has the assistant at /ai and an empty login page.
 * The guest types a question, goes to sign in, comes back and sends it. The fake repository
 * answers with a reply that stays unfinished, so the calls of get show when the page is polling.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { router } from 'expo-router';
import { renderRouter } from 'expo-router/testing-library';
import { mobileSessionStore } from '@/backend/app/session';
import type { AiConversation, AiRepository } from '@/core/contracts/assistant';
import { AiScreen } from '@/features/assistant/AiScreen';
import { press, settle } from '@/ui/testing';

/**
 * The status stays 'generating', so the reply itself gives the page no reason to stop asking for
 * it.
 */
const running: AiConversation = {
  id: 'c1',
  version: 1,
  agent: 'shopping',
  mode: 'quick',
  messages: [{ id: 'm1', role: 'assistant', status: 'generating', text: '', attachments: [], products: [], feedback: null }],
};

test('a guest’s question is still there after the sign-in, and its endless reply is read only while the page is in front', async () => {
  const get = jest.fn(async () => running);
  const repository = {
    capabilities: async () => ({ chat: true, speech: true, vision: true }),
    create: async () => ({ ...running, messages: [] }),
    send: async () => running,
    get,
  } as unknown as AiRepository;
  await renderRouter({ ai: () => <AiScreen repository={repository} />, login: () => null }, { initialUrl: '/ai' });
  await settle();
  await fireEvent.changeText(screen.getByLabelText('Message'), 'Is it safe?\nAnd 100% blue?');
  await press('Send message');
  await press('Sign in');
  // The login page renders nothing, so the sign-in is written straight into the session store
  // before going back.
  await act(async () => mobileSessionStore.setState({ customerId: '1', sessionId: 's', accessToken: 't' }));
  await act(async () => router.back());
  expect(screen.getByLabelText('Message')).toHaveDisplayValue('Is it safe?\nAnd 100% blue?');

  await press('Send message');
  await settle(5000);
  expect(get.mock.calls.length).toBeGreaterThan(3);
  await act(async () => router.push('/login'));
  // Forgets the calls made while the chat was in front, so that a single call behind the login
  // page fails the test.
  get.mockClear();
  await settle(60_000);
  expect(get).not.toHaveBeenCalled();
  await act(async () => router.back());
  await settle(1000);
  expect(get).toHaveBeenCalled();
});
