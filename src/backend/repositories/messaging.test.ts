/*
 * Exercises the messaging repository against a scripted client that answers by method and path and
 * keeps the sent requests. Channel ids tie the tests together: 'consult:' with a ticket id,
 * 'consult:new' before there is a ticket, and 'system'. The tests go from the channel list through
 * reading and sending to the notification settings.
 */
import { envelope, pageOf, type Script, scriptedClient, type Sent } from '@/backend/client/scripted';
import { createMessagingRepository } from '@/backend/repositories/messaging';

const tickets = '/client/storefront/support/tickets';
const over = (script: Script) => {
  const { client, sent } = scriptedClient(script);
  return { messaging: createMessagingRepository(client), sent };
};

describe('the channels', () => {
  // The two message requests get different answers: the unread one supplies the total 4, the other
  // the newest message. The total 90 must not turn up as the unread count.
  const channels = (ticket?: object) =>
    over({
      [`GET ${tickets}`]: pageOf(ticket ? [ticket] : []),
      'GET /client/messages': ({ query }: Sent) =>
        query.unread ? pageOf([{}], 4) : pageOf([{ title: 'Parcel', created_at: '2026-07-05' }], 90),
    }).messaging.listChannels();

  test('are support and system, with their unread messages', async () => {
    // A lastReplyAt of 0 is a real time, the start of 1970, and must not be treated as missing.
    expect(await channels({ id: 12, subject: 'Refund', lastReplyAt: 0 })).toEqual([
      {
        id: 'consult:12',
        kind: 'consult',
        title: 'Refund',
        preview: 'Refund',
        unreadCount: 0,
        updatedAt: '1970-01-01T00:00:00.000Z',
      },
      { id: 'system', kind: 'system', title: 'System Message', preview: 'Parcel', unreadCount: 4, updatedAt: '2026-07-05' },
    ]);
  });

  // The id 0 isn't a ticket, so its subject 'Refund' must vanish too and the default title
  // appears.
  test.each([undefined, { id: 0, subject: 'Refund' }, { id: 'a' }])(
    'offer a new conversation when the ticket is %j',
    async (ticket) =>
      expect((await channels(ticket))[0]).toEqual({
        id: 'consult:new',
        kind: 'consult',
        title: 'Consult',
        preview: '',
        unreadCount: 0,
        updatedAt: '',
      }),
  );
});

describe('messages', () => {
  const ticket = {
    messages: [
      { id: 1, senderType: 'customer', content: 'Hi' },
      { id: 2, content: 'Hello' },
    ],
  };

  test('belong to their channel', async () => {
    const { messaging, sent } = over({
      'GET /client/messages': pageOf([{ id: 3, summary: 'Packed', title: 'Parcel', read: 1 }]),
      [`GET ${tickets}/12`]: envelope(ticket),
      [`GET ${tickets}/13`]: envelope({ ticket: { id: 13 } }),
    });
    // The summary is preferred to the title, and a read value of 1 isn't taken as true.
    expect(await messaging.getMessages('system')).toMatchObject([{ id: '3', text: 'Packed', read: false }]);
    expect(await messaging.getMessages('consult:12')).toMatchObject([
      { id: '1', channelId: 'consult:12', sender: 'customer' },
      { id: '2', sender: 'support' },
    ]);
    // The answer for ticket 13 has no messages. The other three ids lead to no request at all.
    for (const nothing of ['consult:new', 'consult:', 'consult:13', 'other'])
      expect(await messaging.getMessages(nothing)).toEqual([]);
    await expect(messaging.getMessages('consult:012')).rejects.toThrow('MESSAGE_CHANNEL_INVALID');
    // Two requests were for the system channel, all and unread, and one each for tickets 12 and
    // 13. 'consult:012' was refused before sending.
    expect(sent).toHaveLength(4);
  });

  test.each([
    ['/parcels/12', '/parcels/12'],
    ['https://evil.example', undefined],
    ['//evil.example', undefined],
    [null, undefined],
  ])('with the page %s open %s', async (path, opened) => {
    // To a browser, a path with two leading slashes names another host, so it is dropped like a
    // full web address.
    const { messaging } = over({ 'GET /client/messages': pageOf([{ id: 3, title: 'Parcel', path }]) });
    expect((await messaging.getMessages('system'))[0]?.path).toBe(opened);
  });

  test('start a conversation whose subject doesn’t end with half an emoji', async () => {
    const { messaging, sent } = over({ [`POST ${tickets}`]: envelope({ ...ticket, ticket: { id: 9 } }) });
    // The emoji takes two UTF-16 units, at positions 59 and 60 counted from 0, so a cut after 60
    // units splits it. The subject keeps the 59 letters, and the content keeps the whole text
    // without the outer blanks.
    const text = `${'a'.repeat(59)}📦 where is it?`;
    const messages = await messaging.sendMessage({ channelId: 'consult:new', text: ` ${text} `, idempotencyKey: 'k' });
    expect(messages).toMatchObject([{ channelId: 'consult:9' }, { channelId: 'consult:9' }]);
    expect(sent[0]).toMatchObject({ headers: { 'Idempotency-Key': 'k' }, body: { subject: 'a'.repeat(59), content: text } });
  });

  // The first row has both a blank text and an empty key, so it also pins down which check comes
  // first.
  test.each([
    ['consult:new', ' ', '', 'MESSAGE_TEXT_REQUIRED'],
    ['system', 'Hi', 'k\n', 'MESSAGE_IDEMPOTENCY_KEY_INVALID'],
    ['system', 'Hi', 'k'.repeat(129), 'MESSAGE_IDEMPOTENCY_KEY_INVALID'],
    ['system', 'Hi', 'k', 'MESSAGE_CHANNEL_NOT_WRITABLE'],
    ['consult:..', 'Hi', 'k', 'MESSAGE_CHANNEL_INVALID'],
  ])('to %s with "%s" are refused', async (channelId, text, idempotencyKey, code) => {
    const { messaging, sent } = over({});
    await expect(messaging.sendMessage({ channelId, text, idempotencyKey })).rejects.toThrow(code);
    expect(sent).toEqual([]);
  });
});

test('sends notification settings in the backend’s words', async () => {
  const saved = [
    { channel: 'email', category: 'ORDER', mandatory: true, enabled: true },
    { channel: 'PUSH', category: 'ORDER' },
  ];
  const { messaging, sent } = over({ 'PUT /client/notification-preferences': envelope(saved) });
  const preferences = [{ channel: 'in_app' as const, category: 'activity' as const, enabled: false }];
  // The answer may use either case, but 'PUSH' isn't a channel of this app, so only one of the two
  // settings comes back.
  expect(await messaging.updateNotificationPreferences({ preferences })).toEqual([
    { channel: 'email', category: 'order', mandatory: true, enabled: true },
  ]);
  expect(sent[0]?.body).toEqual({ preferences: [{ channel: 'IN_APP', category: 'ACTIVITY', enabled: false }] });
});
