/*
 * Turns a request into proof of what the viewer may do in a chat. joinedChat comes first: it
 * resolves the path's chat and the viewer's membership into a ChatAccess, and the checks for
 * admins, messages and writing build on that result. A missing or archived chat is answered as not
 * found before membership is looked at, so outsiders get a refusal only for open chats.
 */
import { ChannelUserRole } from '../../contract/index.ts';
import type { Call } from '../core/http/call.ts';
import { forbidden, notFound } from '../core/http/errors.ts';
import type { User } from '../core/data/users.ts';
import { areBlocked, need } from '../core/auth/permissions.ts';
import { memberOf, type Member } from './members.ts';
import { roleIn } from './records.ts';
import { mayAttend } from './staff.ts';
import { channels, isDirect, messages, peopleIn, type Channel, type Message } from './stored.ts';

/** A chat together with the viewer's membership in it. */
export interface ChatAccess {
  channel: Channel;
  viewer: User;
  own: Member;
  isAdmin: boolean;
}

/**
 * For null the chain yields undefined, which is not null, so a chat that does not exist counts as
 * not open.
 */
export const isOpen = (channel: Channel | null): channel is Channel => channel?.archived_at === null;

function memberIn(channel: Channel, viewer: User): Member | null {
  const own = memberOf(channel.id, viewer.id);
  return own && mayAttend(channel, own) ? own : null;
}

export const isMember = (channel: Channel, viewer: User): boolean => memberIn(channel, viewer) != null;

/** The chat in the request path. Throws unless the viewer is a member. */
export function joinedChat(call: Call): ChatAccess {
  const channel = channels.get(call.param('id'));
  if (!isOpen(channel)) throw notFound();
  const own = memberIn(channel, call.viewer);
  if (!own) throw forbidden();
  return { channel, viewer: call.viewer, own, isAdmin: own.role === ChannelUserRole.Admin };
}

export function administeredChat(call: Call): ChatAccess {
  const access = joinedChat(call);
  need(access.isAdmin);
  return access;
}

/** The message in the request path. */
export function requestedMessage(call: Call, { channel, own }: ChatAccess): Message {
  const message = messages.get(call.param('message'));
  // A missing message fails the first comparison too. One created exactly at own.since stays
  // readable; anything earlier looks nonexistent.
  if (message?.channel_id !== channel.id || message.created_at < own.since) throw notFound();
  return message;
}

/** A block disables a two-person chat. Larger chats are not affected. */
export function isDisabledByBlock(channel: Channel): boolean {
  if (!isDirect(channel)) return false;
  const [one, other, ...more] = peopleIn(channel.reference_id);
  // Without a second person there is no pair to compare.
  return other !== undefined && !more.length && areBlocked(one!, other);
}

export const mayWrite = ({ channel, own }: ChatAccess): boolean =>
  roleIn(channel, own) !== ChannelUserRole.Subscriber && !isDisabledByBlock(channel);
