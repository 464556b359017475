/*
 * Runs the stores and services of two users' devices against one back end, and checks that both
 * sides agree on messages, unread chats and badges. Most tests start from `chat`, act through the
 * services of one device and wait with `eventually` until the effect shows on the other. Failures
 * are injected at the server with `fault`, or on a single device by replacing its `networkFaults`.
 * The server is shared by all tests, while users and devices are new for each, so a test must undo
 * whatever it changes on the server itself.
 */
import {
  ChannelReactionTypes,
  ChannelType,
  ChannelUserRole,
  MediaContext,
  UserRelationsType,
} from 'contract';
import { nothingToSend } from '~/common/http';
import { generateUUID } from '~/common/utilities';
import { eventually } from '../../../test/app';
import { type Device, openDevice } from '../../../test/devices';
import { type BackEnd, type Player, startBackEnd } from '../../../test/server';
import { fuzz } from '../../../test/fuzz';
import type { Channel } from './channel';
import { ChannelAttachment, ChannelMessageStatus } from './messaging';

const { Failed, Ready } = ChannelMessageStatus;
const FAILED = 'Something went wrong. Please try again.';
const HOUR = 3_600_000;

let server: BackEnd;
let ana: Device;
let ben: Device;
const fault = (path: string, how: object) => server.dev('PUT', 'faults', [{ path, ...how }]);

beforeAll(async () => {
  server = await startBackEnd();
});
afterAll(() => server.stop());

beforeEach(async () => {
  // New users have no chats yet, so the exact counts in the tests don't depend on what ran before.
  const [first, second] = await Promise.all([server.newPlayer(), server.newPlayer()]);
  ana = await openDevice(server, first);
  ben = await openDevice(server, second);
});
afterEach(async () => {
  await ana.close();
  await ben.close();
});

/**
 * Leaves the message unsent, so that a test can still attach something to it.
 */
function write({ services }: Device, channel: Channel, content: string) {
  const draft = services.channels.messaging.generateDraftMessage(channel);
  draft.content = content;
  return draft;
}
/**
 * Returns the message even if sending failed. Its model is updated in place, so tests can go on
 * watching its `status`.
 */
async function say(device: Device, channel: Channel, content: string) {
  const message = write(device, channel, content);
  await device.services.channels.messaging.postChannelMessage(channel, message);
  return message;
}
/**
 * Each device has its own model of a chat under the shared id. The result is undefined while the
 * device doesn't have the chat, despite the assertion.
 */
const held = ({ states }: Device, { id }: Channel) => states.channels.channels.get(id)!;
const texts = (channel: Channel) => channel.messages.map(({ content }) => content);

/** Records the messages that a user with the chat open receives. */
function look({ states }: Device, { id }: Channel) {
  const seen: string[] = [];
  // The listener is also what makes the chat count as open: messages that arrive while it is
  // registered are marked as read, until `leave` removes it.
  const leave = states.app.bus.on(`channels.${id}.message`, ({ content }) => seen.push(content));
  return { seen, leave };
}

/** Ana has written to Ben, who has not read it. */
async function chat(): Promise<Channel> {
  const channel = ana.services.channels.generateTempChannel([ana.userId, ben.userId]);
  await say(ana, channel, 'Hello');
  // Without this wait, a test could look up Ben's model before the chat has reached his device.
  await eventually(() => ben.states.channels.unread.length);
  return channel;
}

test('the first message creates the chat for both users, and is unread until it is viewed', async () => {
  const people = [ben.userId, ana.userId];
  // The order of the participants differs from that in `chat`, since the same people must find the
  // same chat either way.
  expect((await ana.services.channels.getChannelByParticipants(people)).model).toBeUndefined();
  const own = await chat();
  const other = held(ben, own);
  // The reference of a direct chat lists the other users, so the two devices hold different values
  // for the same chat.
  expect([own.referenceId, other.referenceId]).toEqual([`${ben.userId}`, `${ana.userId}`]);
  expect([own.hasUnread, other.hasUnread, ben.states.user.badges.chat]).toEqual([false, true, 1]);
  expect(other.lastMessage).toMatchObject({ content: 'Hello', status: Ready });
  expect((await ana.services.channels.getChannelByParticipants(people)).model).toBe(own);

  // This record is fetched while the chat is unread but handled after it was read, like a response
  // that was overtaken. It must not make the chat unread again.
  const { body: late } = await ben.services.channels.api.loadChannelById(own.id);
  await ben.services.channels.user.updateChannelLastSeen(own.id);
  ben.services.channels.handleLoadedChannels([late]);
  expect([other.hasUnread, ben.states.channels.unread, ben.states.user.badges.chat]).toEqual([false, [], 0]);
  // Asks the server as well, which shows that the read position was stored there and not just on
  // the device.
  await ben.services.channels.syncUnread();
  expect(ben.states.channels.unread).toEqual([]);
});

test('what a user reads or writes on one device shows on the other', async () => {
  const channel = await chat();
  // A second device of Ben's, opened after the message was sent, so it has to load the unread
  // state rather than receive it live.
  const tablet = await openDevice(server, { userId: ben.userId } as Player);
  try {
    await tablet.services.channels.syncUnread(true);
    await tablet.services.channels.loadChannelById(channel.id);
    await eventually(() => held(tablet, channel).hasUnread && tablet.states.user.badges.chat === 1);
    await ben.services.channels.user.updateChannelLastSeen(channel.id);
    await eventually(() => !held(tablet, channel).hasUnread && !tablet.states.channels.unread.length);
    expect(tablet.states.user.badges.chat).toBe(0);
    await say(ben, held(ben, channel), 'From the phone');
    await eventually(() => held(tablet, channel).lastMessage?.content === 'From the phone');
    expect(texts(held(ben, channel))).toEqual(texts(held(tablet, channel)));
    await ben.services.channels.messaging.deleteMessage(channel.id, held(ben, channel).messages[0]!);
    await eventually(() => held(tablet, channel).messages[0]!.deletedBy === ben.userId);
  } finally {
    // `afterEach` closes just the two phones, so the tablet has to be closed here even when an
    // expectation fails.
    await tablet.close();
  }
});

test.each([
  ['slow', HOUR],
  ['fast', -HOUR],
])('a phone whose clock is %s tracks unread messages correctly', async (_, by) => {
  // The server's clock is moved rather than the phones': an hour ahead makes both phones slow. The
  // request takes seconds, so an hour is sent as 3600.
  await server.dev('PUT', 'clock', { by: by / 1000 });
  const own = await chat();
  await say(ana, own, 'Are you there?');
  const other = held(ben, own);
  await eventually(() => other.messages.length === 2);
  // A chat is unread while `lastSeen < lastHighlightAt`. With a slow phone's own time, 12:00 would
  // be compared with a message from 13:00 and the chat would stay unread; with a fast phone's, the
  // next message would seem already read.
  await ben.services.channels.user.updateChannelLastSeen(own.id);
  expect(other.hasUnread).toBe(false);

  await say(ana, own, 'Hey!');
  await eventually(() => other.hasUnread && ben.states.channels.unread.length === 1);
  await say(ben, other, 'Yes');
  await eventually(() => own.messages.length === 4);
  // Sorting by the phones' own times could misplace messages here, so the order must follow the
  // server's times on both devices.
  expect(texts(own)).toEqual(['Yes', 'Hey!', 'Are you there?', 'Hello']);
  expect(texts(other)).toEqual(texts(own));
  // Moves the clock back by the same amount, because later tests use the same server.
  await server.dev('PUT', 'clock', { by: -by / 1000 });
});

test('messages that arrive while the chat is open are marked as read', async () => {
  const own = await chat();
  const { seen, leave } = look(ben, own);
  await say(ana, own, 'One');
  await eventually(() => seen.length === 1 && !held(ben, own).hasUnread);
  expect(ben.states.channels.unread).toEqual([]);
  // From here on the chat counts as closed, so "Two" has to stay unread and must not reach `seen`.
  leave();
  await say(ana, own, 'Two');
  await eventually(() => ben.states.channels.unread.length === 1);
  expect(seen).toEqual(['One']);
});

test('messages sent while the app was in the background appear once on return', async () => {
  const own = await chat();
  const { seen } = look(ben, own);
  await ben.states.app.mqttGateway.disconnect();
  // Sent one after another, since the expected order below depends on it.
  for (const text of ['1', '2', '3']) await say(ana, own, text);
  await ben.states.app.mqttGateway.connect();
  // Waits for exactly three, so a message that was delivered twice would not pass.
  await eventually(() => seen.length === 3);
  expect(texts(held(ben, own))).toEqual(['3', '2', '1', 'Hello']);

  // After the broker's queue has expired, loading the newest messages also fills the gap.
  await ben.states.app.mqttGateway.disconnect();
  for (let number = 4; number < 30; number++) await say(ana, own, String(number));
  // The 26 messages from 4 to 29 are missing, but just 12 are asked for. More than 25 results
  // therefore mean that loading continued until it reached messages the device already had.
  const found = (await ben.services.channels.messaging.loadChannelMessages(own.id, undefined, 12)).models;
  expect(found!.length).toBeGreaterThan(25);
  // "Hello", three messages from the first gap and 26 from the second make 30.
  expect(texts(held(ben, own))).toHaveLength(30);
});

test('the badge, the unread list and the chat agree after a lost connection', async () => {
  const own = await chat();
  const { services, states } = ben;
  const { user } = services.channels;
  // Hides the helper of the same name within this test. The three values come from different
  // places but describe one fact, so they must change together.
  const look = () => [states.user.badges.chat, states.channels.unread.length, held(ben, own).hasUnread];
  // The inbox was viewed, but not the chat.
  states.user.badges.clear('chat');
  await say(ana, own, 'Are you there?');
  // The badge counts chats, not messages: two messages are unread now, in one chat.
  await eventually(() => states.user.badges.chat === 1);

  // The read position gets lost.
  ben.networkFaults = (send, { url }) => (url.endsWith('/seen') ? Promise.reject(new Error('Lost')) : send());
  await user.updateChannelLastSeen(own.id);
  ben.networkFaults = (send) => send();
  await services.channels.syncUnread();
  expect(look()).toEqual([0, 0, false]);
  // The server's own list shows that the read position has reached it after all, although the
  // request that carried it was rejected.
  expect((await services.channels.api.getUnreadCount()).body).toEqual({ channel_ids: [] });

  await states.app.mqttGateway.disconnect();
  await say(ana, own, 'Hello?');
  await services.channels.syncUnread(true);
  expect(look()).toEqual([1, 1, true]);
});

test('a live message that comes again, and late, shows once and leaves the chat unread', async () => {
  const own = await chat();
  const messages: any[] = [];
  ben.states.app.bus.on('mqtt/channel_message', (message) => messages.push(message));
  await say(ana, own, 'Once');
  await say(ana, own, 'Then');
  await eventually(() => messages.length === 2);
  const { lastHighlightAt } = held(ben, own);
  const { handlers } = ben.states.app.mqttGateway as any;
  // Calls the gateway's handlers directly to deliver the first message again, after the second has
  // arrived.
  for (const handle of handlers.get('channel_message')) await handle(messages[0]);
  expect(texts(held(ben, own))).toEqual(['Then', 'Once', 'Hello']);
  // Taking over the older message's time would move this value back, and a later comparison with
  // `lastSeen` could then go wrong.
  expect(held(ben, own).lastHighlightAt).toBe(lastHighlightAt);
  expect(ben.states.channels.unread).toEqual([own.id]);
});

test('what the user reads or writes on another device is read here too', async () => {
  const own = await chat();
  const { handlers } = ben.states.app.mqttGateway as any;
  // Awaits each handler in turn, so the expectations can follow without `eventually`.
  const hear = async (type: string, payload: object) => {
    for (const handle of handlers.get(type)) await handle({ payload });
  };
  const look = () => [held(ben, own).hasUnread, ben.states.channels.unread];
  await say(ana, own, 'In tonight?');
  await eventually(() => held(ben, own).hasUnread);
  // Exactly the time of the last highlight, which is the limit case: unread requires `lastSeen` to
  // be smaller, so equal times count as read.
  const last_seen = held(ben, own).lastHighlightAt;
  await hear('read_channels', { channel_ids: [own.id], last_seen });
  expect(look()).toEqual([false, []]);
  const reply = { message_id: generateUUID(), type_id: 1, user_id: ben.states.user.userId, content: 'Yes' };
  // The highlight is one later than the read position, which alone would make the chat unread. It
  // must not, because the user wrote the message.
  await hear('channel_message', { ...reply, channel_id: own.id, last_highlight_at: last_seen + 1 });
  expect(look()).toEqual([false, []]);
  expect(texts(held(ben, own))).toContain('Yes');
});

test('a reaction to an earlier message of the user leaves the chat unread', async () => {
  const own = await chat();
  const earlier = await say(ben, held(ben, own), 'Coming');
  // Ana can't react to the message before her device has it.
  await eventually(() => own.messagesMap.has(earlier.messageId));
  await say(ana, own, 'Bring some balls, please');
  await eventually(() => held(ben, own).hasUnread);
  await ana.services.channels.messaging.reactMessage(own.id, earlier.messageId, ChannelReactionTypes.Heart);
  // `earlier` is Ben's model, so this waits until the reaction has reached the device where it
  // could wrongly mark the chat as read.
  await eventually(() => Object.keys(earlier.reactions).length);
  expect([held(ben, own).hasUnread, ben.states.channels.unread]).toEqual([true, [own.id]]);
});

test('a message whose response is lost or late is delivered once', async () => {
  const own = await chat();
  const path = `/channels/${own.id}/messages`;
  // With `after`, the server handles the message and just the response is lost, twice. Each
  // further attempt then meets a server that already has the message.
  await fault(path, { method: 'POST', status: 0, after: true, times: 2 });
  const message = await say(ana, own, 'Lost and found');
  expect(message.status).not.toBe(Ready);
  // Nothing here calls for a retry, so a message with a lost response must be sent again on its
  // own.
  await eventually(() => message.status === Ready);
  expect(texts(held(ben, own))).toEqual(['Lost and found', 'Hello']);

  // A refusal, unlike a lost response, is final: the message is marked as failed and waits for the
  // user to retry.
  await fault(path, { method: 'POST', status: 400 });
  const refused = await say(ana, own, 'Again');
  expect(refused.status).toBe(Failed);
  await say(ana, own, 'Meanwhile');
  await ana.services.channels.messaging.retryMessage(own.id, refused);
  // The retried message takes its place by the time it was delivered, so it comes before
  // "Meanwhile", which was written later.
  expect([refused.status, texts(own).slice(0, 2)]).toEqual([Ready, ['Again', 'Meanwhile']]);
});

test('if creating the chat fails, the user hears of it, and the next attempt creates it', async () => {
  // Covers the first attempt and the first retry; the second retry gets through.
  await fault('/channels', { method: 'POST', status: 400, times: 2 });
  const own = ana.services.channels.generateTempChannel([ana.userId, ben.userId]);
  const message = await say(ana, own, 'Hello');
  expect([message.status, ana.shownMessages]).toEqual([Failed, ['Not sent']]);
  // Asking again for the same people must return the chat with the failed message, not a second
  // local one.
  expect(ana.services.channels.generateTempChannel([ana.userId, ben.userId])).toBe(own);

  // The open chat itself marks the message.
  const uri = `/overlays/chats/by-participants/${ana.userId},${ben.userId}`;
  // Pretends that the page of this chat is open. The retry fails too, but the list of shown
  // messages must not grow.
  const activeUri = jest.spyOn(ana.states.navigation, 'activeUri', 'get').mockReturnValue(uri);
  await ana.services.channels.messaging.retryMessage(own.id, message);
  expect([message.status, ana.shownMessages]).toEqual([Failed, ['Not sent']]);
  activeUri.mockRestore();
  await ana.services.channels.messaging.retryMessage(own.id, message);
  await eventually(() => ben.states.channels.unread.length);
  expect(message.status).toBe(Ready);
});

test('two users who send each other a first message at the same time share one chat', async () => {
  const own = ana.services.channels.generateTempChannel([ana.userId, ben.userId]);
  const other = ben.services.channels.generateTempChannel([ben.userId, ana.userId]);
  // Both listeners use the ids the chats have before they are created. As the two chats end up
  // with one id, at least one listener waits under an id its chat no longer has, and it must still
  // receive messages.
  const [anaSees, benSees] = [look(ana, own), look(ben, other)];
  await Promise.all([say(ana, own, 'Hi Ben'), say(ben, other, 'Hi Ana')]);
  await eventually(() => own.messages.length === 2 && other.messages.length === 2);
  expect(own.id).toBe(other.id);
  // Each device keeps the model its user started with, now stored under the common id, so an open
  // view needn't switch to another one.
  expect([held(ana, own), held(ben, own)]).toEqual([own, other]);
  await say(ana, own, 'Funny');
  await eventually(() => benSees.seen.includes('Funny'));
  expect(anaSees.seen).toContain('Hi Ben');
});

test('a reaction replaces the previous one, and a refused one rolls back to it', async () => {
  const own = await chat();
  const { messageId } = own.messages[0]!;
  const react = (reaction: 'heart' | 'laugh' | null) =>
    ben.services.channels.messaging.reactMessage(own.id, messageId, reaction);
  await react('heart');
  await react('laugh');
  const seen = () => own.messages[0]!.reactions;
  await eventually(() => seen().laugh);
  // Ana must see one reaction by Ben, with nothing left of "heart".
  expect(seen()).toEqual({ laugh: [ben.userId] });

  // Without `times` the fault applies once, so the same removal succeeds when it is repeated
  // below.
  await fault('/channels/*/reactions', { status: 400 });
  await react(null);
  expect(held(ben, own).messages[0]!.reactions).toEqual({ laugh: [ben.userId] });
  expect(ben.shownMessages).toEqual([FAILED]);
  await react(null);
  await eventually(() => !seen().laugh);
});

test('a deleted message is gone for everybody, unless its deletion was refused', async () => {
  const own = await chat();
  const message = await say(ana, own, 'Oops');
  const { messaging } = ana.services.channels;
  // A function, because each poll has to read the current state of Ben's chat.
  const seen = () => held(ben, own).messages[0]!;
  await eventually(() => seen().content === 'Oops');
  await fault('/channels/*/deletion', { status: 500 });
  await messaging.deleteMessage(own.id, message);
  expect([message.deletedAt, ana.shownMessages]).toEqual([null, [FAILED]]);

  await messaging.deleteMessage(own.id, message);
  // A deleted message stays in the list and is marked with who deleted it, which is what allows
  // the deletion to be undone.
  await eventually(() => seen().deletedBy === ana.userId);
  await messaging.unDeleteMessage(own.id, message);
  await eventually(() => seen().deletedAt === null);
  expect([message.content, seen().content]).toEqual(['Oops', 'Oops']);
});

test('a block ends a direct chat', async () => {
  const own = await chat();
  await ben.services.user.relations.addRelation(UserRelationsType.Block, ana.userId);
  // The block has to be known on Ana's device before she writes.
  await eventually(() => ana.states.user.blockedByUserIds.length);
  expect((await say(ana, own, 'Why?')).status).toBe(Failed);
  // Ana still sees her own failed message as the last one. For Ben, all messages in the chat are
  // by a user he has blocked, so none is left.
  expect([own.lastMessage?.content, held(ben, own).lastMessage]).toEqual(['Why?', null]);
  expect((await ben.services.channels.loadChannels(null)).models).toEqual([]);
  await ben.services.channels.syncUnread();
  expect(ben.states.channels.unread).toEqual([]);
});

test.each(['message', 'photo'])(
  'a failed photo upload blocks its message until the %s is sent again',
  async (again) => {
    const own = await chat();
    const { media, channels } = ana.services;
    const file = { uri: 'file:///photo.png', type: 'image/png', fileSize: 3 };
    // Just the first transfer fails, so whichever retry is used succeeds.
    const send = jest.spyOn(media as any, 'transfer').mockRejectedValueOnce(new Error('No network'));
    send.mockResolvedValue(undefined);
    jest
      .spyOn(media, 'createMedia')
      .mockImplementation(async (model) => Object.assign(nothingToSend(), { model }));

    const message = write(ana, own, 'Look at this');
    // The failed transfer doesn't make this call fail; it shows later, in the status of the
    // message that uses the photo.
    const photo = await media.upload(file, MediaContext.Channel, own.id);
    const attachment = new ChannelAttachment(ana.states, { type_id: 5, reference: photo.id });
    // Links the attachment to the upload, so that the message can follow its progress.
    attachment.media = photo;
    message.attachments = [attachment];
    await channels.messaging.postChannelMessage(own, message);
    await eventually(() => message.status === Failed);
    expect(texts(held(ben, own))).toEqual(['Hello']);

    // Either retry has to complete both parts: sending the photo again also sends the waiting
    // message, and sending the message again also uploads the photo.
    if (again === 'photo') await media.retryUpload(photo);
    else await channels.messaging.retryMessage(own.id, message);
    await eventually(() => held(ben, own).messages.length === 2);
    expect(held(ben, own).messages[0]).toMatchObject({
      content: 'Look at this',
      attachments: [{ reference: photo.id }],
    });
  },
);

test('members are added and removed, and receive live updates', async () => {
  const cam = await openDevice(server);
  const own = await chat();
  const { user, channel } = ana.services.channels;
  await user.addChannelUser(own.id, cam.userId, ChannelUserRole.Regular);
  await eventually(() => cam.states.channels.channels.has(own.id));
  // With a third member, Ben's reference lists both others, joined by a comma.
  await eventually(() => held(ben, own).referenceId === [ana.userId, cam.userId].join());
  await user.loadChannelUsers(own.id);
  await user.changeChannelUserRole(own.id, cam.userId, ChannelUserRole.Subscriber);
  await eventually(() => held(cam, own).user?.role === ChannelUserRole.Subscriber);
  // A subscriber can read but not write, so the server refuses the message.
  expect((await say(cam, held(cam, own), 'May I?')).status).toBe(Failed);

  // There is no other admin.
  await user.deleteChannelUser(own.id, ana.userId);
  const refusal = "You're the only one in charge. Someone else has to take over first.";
  expect([ana.shownMessages, held(ana, own)]).toEqual([[refusal], own]);
  await cam.services.channels.user.deleteChannelUser(own.id, cam.userId);
  // Leaving removes the chat from the user's own cache at once, with no wait for a live update.
  expect(cam.states.channels.channels.size).toBe(0);
  // The two that are left have no private chat yet.
  await eventually(() => held(ben, own).referenceId === String(ana.userId));
  // The reference now looks like that of a private chat with Ana. The lookup asks for a chat
  // without a second reference, so the shrunken group must not be found in its place.
  expect(ben.states.channels.findChannelByReference(ChannelType.None, String(ana.userId))).toBeNull();
  // Ben is no admin, so the service answers with 404 itself and the chat stays for Ana to delete.
  expect((await ben.services.channels.channel.deleteChannel(own.id)).status).toBe(404);
  await channel.deleteChannel(own.id);
  await eventually(() => !ben.states.channels.channels.has(own.id));
  await cam.close();
});

// The seed is part of the test's name, so a failing run can be repeated with the same one.
test.each([3, 14, 27])(
  'under random network faults, every message arrives once and both users see the same (seed %i)',
  async (seed) => {
    const own = await chat();
    const { calm, pause, pick, networkFaults } = fuzz(seed);
    const both = [ana, ben];
    const said: string[] = [];
    const act = async (device: Device) => {
      const channel = held(device, own);
      const { messaging } = device.services.channels;
      const message = pick(channel.messages);
      // Ben has written nothing at first, so this can be undefined and the deletions below check
      // for it.
      const mine = channel.messages.find(({ userId }) => userId === device.userId);
      // Writing is listed twice to make it twice as likely, at 2 in 7. `push` returns the new
      // length, so with three texts it adds "3", returns 4, and `said[3]` is the text just added.
      const deeds = [
        () => say(device, channel, said[said.push(`${said.length}`) - 1]!),
        () => say(device, channel, said[said.push(`${said.length}`) - 1]!),
        () => messaging.reactMessage(own.id, message.messageId, pick(['heart', 'sad', null])),
        async () => mine && messaging.deleteMessage(own.id, mine),
        async () => mine && messaging.unDeleteMessage(own.id, mine),
        () => messaging.loadChannelMessages(own.id),
        async () => {
          const { mqttGateway, mqttStatus } = device.states.app;
          // Actions overlap, so another one may be reconnecting this device at the moment.
          if (mqttStatus !== 'connected') return;
          await mqttGateway.disconnect();
          await pause(50);
          await mqttGateway.connect();
        },
      ];
      await pick(deeds)();
    };
    for (const device of both) device.networkFaults = networkFaults;
    const under: Promise<unknown>[] = [];
    for (let step = 0; step < 60; step++) {
      // Not awaited, so that actions of both users run into each other while requests are failing.
      under.push(act(pick(both)));
      await pause(25);
    }
    await Promise.all(under);
    // The faults have to end before the check, or the remaining retries might never get through.
    for (const device of both) device.networkFaults = (send) => send();
    await calm();
    // Messages must leave the unsent state by automatic retries alone, as the test never retries
    // one itself.
    await eventually(() => both.every((device) => !held(device, own).unsent.length));

    // Reduces a chat to what both users must agree on. A reaction without people counts as absent,
    // and the content of a deleted message is ignored.
    const shown = (channel: Channel) =>
      channel.messages.map(({ messageId, content, reactions, deletedAt }) => [
        messageId,
        deletedAt ? null : content,
        Object.entries(reactions).filter(([, people]) => people.length),
      ]);
    // At most 61 messages exist, so 100 covers the whole chat and fills in live updates that were
    // missed.
    for (const device of both)
      await device.services.channels.messaging.loadChannelMessages(own.id, undefined, 100);
    expect(shown(held(ana, own))).toEqual(shown(held(ben, own)));
    // One more than the texts sent here, for the "Hello" from `chat`. A lost or doubled message
    // would change the count.
    expect(own.messages).toHaveLength(said.length + 1);
  },
  30_000,
);
