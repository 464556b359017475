import { ChannelType, ChannelUserNotifications, ChannelUserRole, toId } from '../../contract/index.ts';
import type { Call } from '../core/call.ts';
import { clock } from '../core/clock.ts';
import { conflict, invalid, notFound } from '../core/errors.ts';
import { atMost, oneOf } from '../core/input.ts';
import { users } from '../core/people.ts';
import { pictureAddress } from '../core/pictures.ts';
import { blockedFor, need } from '../core/rights.ts';
import type { Routes } from '../core/routes.ts';
import { folded } from '../core/slugs.ts';
import { administered, heard, isOpen, seated, type Seat } from './access.ts';
import { openCompetitionChat } from './competitions.ts';
import { chatAmong, chatName, needReachable, openDirect } from './direct.ts';
import { chatOf } from './follow.ts';
import { chatsOf, seeAll } from './inbox.ts';
import { react, remove, restore, write } from './messages.ts';
import { isLastAdmin, letGo, letIn, removeChannel, tellChannel } from './people.ts';
import { channelRecord, memberRecord, messageRecord } from './records.ts';
import { beginSupport } from './support.ts';
import {
  channels,
  isDirect,
  memberIds,
  memberOf,
  members,
  membersOf,
  messages,
  type Channel,
} from './stored.ts';

const PAGE = 10;
const MOST_MESSAGES = 200;
const MOST_IDS = 50;
const SUGGESTIONS = 12;

function answer(call: Call, channel: Channel) {
  const limit = Math.min(MOST_MESSAGES, Math.max(0, call.input.whole('messages_limit') ?? PAGE));
  return channelRecord(channels.get(channel.id)!, call.viewer, limit);
}

/** Only for members, whatever else the viewer may see of the meet, club or competition. */
function answerMember(call: Call, channel: Channel | null) {
  if (!isOpen(channel)) throw notFound();
  need(memberOf(channel.id, call.viewer.id) != null);
  return answer(call, channel);
}

export function channelsRoutes(on: Routes): void {
  lists(on);
  chats(on);
  people(on);
  talk(on);
}

function lists(on: Routes): void {
  on.get('/channels', (call) => {
    const { input, viewer } = call;
    const wish = {
      types: input.wholes('types'),
      isUnread: input.flag('unread') ?? false,
      isArchived: input.flag('archived') ?? false,
      ...input.page(PAGE),
    };
    return chatsOf(viewer.id, wish).map((channel) => answer(call, channel));
  });

  on.get('/channels/unread', ({ viewer }) => ({
    channel_ids: chatsOf(viewer.id, { isUnread: true }).map(({ id }) => id),
  }));

  on.post('/channels/mark_read', ({ viewer }) => seeAll(viewer.id));

  on.get('/channels/by-participants', (call) => {
    const people = atMost(call.input.wholes('user_ids'), 101);
    const channel = chatAmong([...people, call.viewer.id]);
    if (!channel) throw notFound();
    return answer(call, channel);
  });

  on.get('/channels/by-reference', (call) => {
    const { input, viewer } = call;
    const type = oneOf(ChannelType, input.whole('type'));
    return atMost(input.texts('ids'), MOST_IDS).flatMap((text) => {
      const id = toId(text);
      if (id != null) beginSupport(type, id, viewer);
      const channel = chatOf({ type, id: text });
      return isOpen(channel) && memberOf(channel.id, viewer.id) ? [answer(call, channel)] : [];
    });
  });

  const tabs = {
    general: ChannelType.CompetitionGeneral,
    staff: ChannelType.CompetitionStaff,
    captains: ChannelType.CompetitionCaptains,
    'teams/:team': ChannelType.CompetitionTeam,
  };
  for (const [tab, type] of Object.entries(tabs))
    on.get(`/channels/by-competition/:id/${tab}`, (call) => {
      const chat = { type, id: call.param('id'), team: call.param('team') || null };
      return answerMember(call, openCompetitionChat(chat));
    });
}

function chats(on: Routes): void {
  on.get('/channels/:id', (call) => answer(call, seated(call).channel));

  on.post('/channels', (call) => answer(call, openDirect(call.viewer, call.input)));

  /** Others bear the name of their meet, club or competition, and go with it. */
  const ownDirect = (call: Call): Channel => {
    const { channel } = administered(call);
    need(isDirect(channel));
    return channel;
  };

  on.put('/channels/:id', (call) => {
    const channel = ownDirect(call);
    tellChannel(channels.patch(channel.id, { name: chatName(call.input.text('name')) }));
  });

  on.del('/channels/:id', (call) => {
    if (channels.get(call.param('id'))) removeChannel(ownDirect(call));
  });
}

function people(on: Routes): void {
  on.get('/channels/:id/users', (call) => {
    const { channel } = seated(call);
    return { users: membersOf(channel.id).map((member) => memberRecord(channel, member)) };
  });

  on.get('/channels/:id/mention-suggestions', (call) => {
    const { channel, viewer } = seated(call);
    const keyword = folded(call.input.text('keyword') ?? '').trim();
    const blocked = blockedFor(viewer.id);
    return users
      .all(memberIds(channel.id))
      .filter(({ id, name }) => id !== viewer.id && !blocked.has(id) && folded(name).includes(keyword))
      .toSorted((a, b) => a.name.localeCompare(b.name))
      .slice(0, SUGGESTIONS)
      .map(({ id, name, image_id }) => ({ id, name, image_url: pictureAddress(image_id) }));
  });

  on.post('/channels/:id/users/:user', (call) => {
    const { channel, viewer } = administered(call);
    const userId = call.id('user');
    const role = oneOf(ChannelUserRole, call.input.whole('role') ?? ChannelUserRole.Regular);
    const member = memberOf(channel.id, userId);
    if (member?.role === role) return;
    if (member) {
      if (isLastAdmin(channel, userId)) throw conflict('last_admin');
      members.patch(member.id, { role });
      tellChannel(channel);
      return;
    }
    needReachable(viewer, userId);
    channels.patch(channel.id, { kept_out: channel.kept_out.filter((id) => id !== userId) });
    letIn(channel, [{ user_id: userId, role, place: null }]);
  });

  on.del('/channels/:id/users/:user', (call) => {
    const userId = call.id('user');
    if (!memberOf(call.param('id'), userId)) return;
    const { channel, viewer, isAdmin } = seated(call);
    need(isAdmin || viewer.id === userId);
    if (isLastAdmin(channel, userId)) throw conflict('last_admin');
    if (!isDirect(channel)) channels.patch(channel.id, { kept_out: [...channel.kept_out, userId] });
    letGo(channel, [userId]);
  });

  /** What everybody sets for themselves alone. */
  const own = (call: Call): Seat => {
    const seat = seated(call);
    need(call.id('user') === seat.viewer.id);
    return seat;
  };

  on.put('/channels/:id/users/:user/seen', (call) => {
    const { channel, own: member } = own(call);
    const sent = call.input.number('last_seen');
    if (sent == null) throw invalid();
    // A phone whose clock is ahead has not seen what comes next.
    const seen = Math.min(sent, Math.max(clock.nowMs(), channel.last_highlight_at));
    const last_seen = Math.max(member.last_seen, Math.floor(seen));
    return memberRecord(channel, members.patch(member.id, { last_seen }));
  });

  on.put('/channels/:id/users/:user/notifications', (call) => {
    const notifications = oneOf(ChannelUserNotifications, call.input.whole('notifications'));
    members.patch(own(call).own.id, { notifications });
  });

  on.put('/channels/:id/users/:user/archival', (call) => {
    members.patch(own(call).own.id, { is_archived: call.input.flag('is_archived') ?? true });
  });
}

function talk(on: Routes): void {
  on.get('/channels/:id/messages', (call) => {
    const { channel } = seated(call);
    const before = call.input.number('max_timestamp');
    const { limit } = call.input.page(PAGE, MOST_MESSAGES);
    const max = before == null ? undefined : Math.round(before * 1000) - 1;
    const page = messages.where(
      { channel_id: channel.id, created_at: { max } },
      { order: '-created_at', limit },
    );
    return { messages: page.map(messageRecord) };
  });

  on.get('/channels/:id/messages/:message', (call) => messageRecord(heard(call, seated(call))));

  on.post('/channels/:id/messages', (call) => messageRecord(write(seated(call), call.input)));

  on.put('/channels/:id/messages/:message/reactions', (call) => {
    const seat = seated(call);
    return messageRecord(react(seat, heard(call, seat), call.input));
  });
  on.put('/channels/:id/messages/:message/deletion', (call) => {
    const seat = seated(call);
    return messageRecord(remove(seat, heard(call, seat)));
  });
  on.del('/channels/:id/messages/:message/deletion', (call) => {
    const seat = seated(call);
    return messageRecord(restore(seat, heard(call, seat)));
  });
}
