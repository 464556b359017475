/*
 * Registers the HTTP endpoints for listing, finding, opening, renaming and deleting chats, and
 * hands over to the member and message routes. A handler first settles who may see or change the
 * chat, then lets the other modules do the work, and mostly answers through `chatResponse`.
 * Endpoints that may admit the viewer to a support chat do so before they look up chats or check
 * membership.
 */
import { ChannelType, MOST_CHAT_MEMBERS, MOST_IDS, toId } from '../../contract/index.ts';
import type { Call } from '../core/http/call.ts';
import { notFound } from '../core/http/errors.ts';
import { atMost, oneOf } from '../core/http/input.ts';
import { need } from '../core/auth/permissions.ts';
import type { Routes } from '../core/http/routes.ts';
import { administeredChat, isMember, isOpen, isDisabledByBlock, joinedChat } from './access.ts';
import { openCompetitionChat } from './competitions.ts';
import { chatAmong, chatName, openDirect } from './direct.ts';
import { chatOf } from './linkedChats.ts';
import { chatsOf, markAllRead } from './inbox.ts';
import { channelMemberRoutes } from './memberRoutes.ts';
import { messageRoutes } from './messageRoutes.ts';
import { removeChannel, publishChannel } from './people.ts';
import { channelRecord } from './records.ts';
import { admitStaff, admitToSupport, beginSupport } from './support.ts';
import { channels, isDirect, type Channel } from './stored.ts';

const PAGE = 10;
const MOST_MESSAGES = 200;
/** For each chat of a list. */
const MOST_LISTED_MESSAGES = 50;

/**
 * Reads the chat again by its id, so the answer shows what is stored now and not the copy that the
 * caller held. The chat must still exist.
 */
function chatResponse(call: Call, channel: Channel, most = MOST_MESSAGES) {
  // Without a `messages_limit` it is 10. A request for -5 gives 0, and one for 500 gives 200, or
  // 50 in a list.
  const limit = Math.min(most, Math.max(0, call.input.integer('messages_limit') ?? PAGE));
  return channelRecord(channels.get(channel.id)!, call.viewer, limit);
}

/** Members only, even if the viewer may see the meet, club or competition. */
function membersChatResponse(call: Call, channel: Channel | null) {
  // Comes before the membership check, so a chat that doesn't exist and one that isn't open get
  // the same answer.
  if (!isOpen(channel)) throw notFound();
  need(isMember(channel, call.viewer));
  return chatResponse(call, channel);
}

/**
 * `lists` goes first, which puts fixed paths such as `/channels/unread` ahead of `/channels/:id`,
 * a pattern that would match them too.
 */
export function channelsRoutes(on: Routes): void {
  lists(on);
  chats(on);
  channelMemberRoutes(on);
  messageRoutes(on);
}

function lists(on: Routes): void {
  on.get('/channels', (call) => {
    const { input, viewer } = call;
    const wish = {
      types: input.integers('types'),
      isUnread: input.flag('unread') ?? false,
      isArchived: input.flag('archived') ?? false,
      ...input.page(PAGE),
    };
    // Has to run before `chatsOf`, which would otherwise list the chats as they were before the
    // viewer was admitted.
    admitToSupport(viewer);
    return chatsOf(viewer.id, wish).map((channel) => chatResponse(call, channel, MOST_LISTED_MESSAGES));
  });

  on.get('/channels/unread', ({ viewer }) => {
    admitToSupport(viewer);
    // No page is passed here, unlike in the list above: the ids are meant for all unread chats.
    return { channel_ids: chatsOf(viewer.id, { isUnread: true }).map(({ id }) => id) };
  });

  on.post('/channels/mark_read', ({ viewer }) => markAllRead(viewer.id));

  on.get('/channels/by-participants', (call) => {
    const people = atMost(call.input.integers('user_ids'), MOST_CHAT_MEMBERS + 1);
    // The viewer is added here, so clients need to send only the others.
    const channel = chatAmong([...people, call.viewer.id]);
    if (!channel) throw notFound();
    return chatResponse(call, channel);
  });

  on.get('/channels/by-reference', (call) => {
    const { input, viewer } = call;
    const type = oneOf(ChannelType, input.integer('type'));
    // An id without an open chat that the viewer belongs to is skipped and doesn't fail the
    // request, so the answer can be shorter than `ids` and can't be matched to it by position.
    return atMost(input.texts('ids'), MOST_IDS).flatMap((text) => {
      const id = toId(text);
      // Support has to begin before `chatOf` looks for the chat, and staff be admitted before
      // `isMember` is asked. Text that isn't a valid id skips only this step and is still looked
      // up.
      if (id != null) beginSupport(type, id, viewer);
      const channel = chatOf({ type, id: text });
      if (channel) admitStaff(channel, viewer);
      return isOpen(channel) && isMember(channel, viewer)
        ? [chatResponse(call, channel, MOST_LISTED_MESSAGES)]
        : [];
    });
  });

  const tabs = {
    general: ChannelType.CompetitionGeneral,
    staff: ChannelType.CompetitionStaff,
    captains: ChannelType.CompetitionCaptains,
    'teams/:team': ChannelType.CompetitionTeam,
  };
  // The key is part of the path, so `teams/:team` brings its own parameter. The other tabs have
  // none, and their `team` becomes null.
  for (const [tab, type] of Object.entries(tabs))
    on.get(`/channels/by-competition/:id/${tab}`, (call) => {
      const chat = { type, id: call.param('id'), team: call.param('team') || null };
      return membersChatResponse(call, openCompetitionChat(chat));
    });
}

function chats(on: Routes): void {
  on.get('/channels/:id', (call) => chatResponse(call, joinedChat(call).channel));

  on.post('/channels', (call) => chatResponse(call, openDirect(call.viewer, call.input)));

  /** Direct chats only: other chats are named after, and deleted with, their meet, club or competition. */
  const administeredDirectChat = (call: Call): Channel => {
    const { channel } = administeredChat(call);
    need(isDirect(channel));
    return channel;
  };

  on.put('/channels/:id', (call) => {
    const channel = administeredDirectChat(call);
    // A name is text that the others get to read, so a block stops renaming as well.
    need(!isDisabledByBlock(channel));
    const name = chatName(call.input.text('name'));
    // Setting `reference2_id` marks the chat as a group, as a change of members does.
    // `removeMembers` then keeps it down to one member, whereas an unmarked direct chat is removed
    // when fewer than two remain.
    publishChannel(channels.patch(channel.id, { name, reference2_id: channel.id }));
  });

  on.del('/channels/:id', (call) => {
    // Deleting a chat that is already gone does nothing and raises no error. The rights are
    // checked only if it exists.
    if (channels.get(call.param('id'))) removeChannel(administeredDirectChat(call));
  });
}
