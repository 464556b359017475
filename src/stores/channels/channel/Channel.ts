import { ChannelMessageType, type ChannelRecord, ChannelType, UserPermissions } from 'contract';
import i18n from '~/common/i18n';
import { local, many, model, nullable, number, one, oneOf, text, type Wire } from '../../base';
import type { Player } from '../../players/Player';
import type { StoresStates } from '../../StoresStates';
import { ChannelMessage, ChannelMessageStatus } from '../messaging/ChannelMessage';
import { ChannelUser } from '../user/ChannelUser';
import { MessageHistory, type Read } from './MessageHistory';

/** A chat's load state. Stored with the offline copy. */
export const ChannelModelState = {
  /** A direct chat that does not exist on the server yet. */
  NEW: 1,
  /** A placeholder for a chat that is being loaded. */
  PENDING: 2,
  LOADED: 3,
  STALE: 4,
  /** Deleted, but a view may still reference it. */
  DELETED: 5,
} as const;
export type ChannelModelState = (typeof ChannelModelState)[keyof typeof ChannelModelState];

/** How many messages the offline copy keeps. */
const KEPT = 50;

const { ManageProductFeedback, BDSupport } = UserPermissions;

/** One conversation. */
export class Channel extends model<ChannelRecord, 'state'>()({
  id: text('id'),
  /** Only direct chats can be named. Others use the name of what they belong to. */
  name: nullable(text('name')),
  type: oneOf('type', ChannelType.None as ChannelType),
  /**
   * The id of the meet, club, competition or customer. For a direct chat, the other users' ids, or all users'
   * ids while it is new.
   */
  referenceId: text('reference_id'),
  /** The team id, for a competition's team chat. Set in a direct chat that its members alone don't identify. */
  reference2Id: nullable(text('reference2_id')),
  createdAt: number('created_at'),
  /** In milliseconds, like `lastHighlightAt`. */
  updatedAt: number('updated_at'),
  archivedAt: nullable(number('archived_at')),
  /** The time of the last message that makes the chat unread. */
  lastHighlightAt: number('last_highlight_at'),
  state: oneOf('state', ChannelModelState.PENDING as ChannelModelState),
  /** The signed-in user's membership; null for a non-member. */
  user: nullable(one('user', () => ChannelUser, 'user_id')),
  /** All members. Empty until they are loaded. */
  users: many('users', () => ChannelUser, 'user_id'),
  /** The last message according to the server. It may be older than the cached messages. */
  toldLast: nullable(one('last_message', () => ChannelMessage, 'message_id')),
  /** The message being composed. */
  draftMessage: local<ChannelMessage | null>('draft', null),
}) {
  private readonly history: MessageHistory;
  /** The chat's temporary id, if the server responded with an existing chat of the same users. */
  formerId: string | null = null;

  constructor(states: StoresStates, wire?: Wire | null) {
    super(states);
    this.history = new MessageHistory(states);
    this.parseJson(wire);
  }

  /** Messages are merged into the history rather than replacing it. */
  override parseJson(reply?: Wire | null): this {
    if (!reply) return this;
    const { messages, ...rest } = reply;
    super.parseJson(rest);
    if (messages) this.history.merge(messages);
    return this;
  }

  /** Returns the merged messages, newest first. */
  mergeMessagesJson(records: readonly Wire[]): ChannelMessage[] {
    this.history.merge(records);
    return records
      .map((record) => this.history.get(record.message_id)!)
      .sort((a, b) => b.createdAt - a.createdAt);
  }

  /** Replaces the member list, and updates `user` from the signed-in user's entry. */
  mergeUsersJson(records: readonly Wire[]): void {
    super.parseJson({ users: records });
    this.user = this.users.find(({ userId }) => userId === this.states.user.userId) ?? this.user;
  }

  /** Adds a local message that has not been sent yet. */
  addMessage(message: ChannelMessage): void {
    this.history.add(message);
  }

  removeMessage(messageId: string): void {
    this.history.remove(messageId);
    if (this.toldLast?.messageId === messageId) this.toldLast = null;
  }

  /** Newest first. */
  get messages(): readonly ChannelMessage[] {
    return this.history.all;
  }

  /** Messages by id. */
  get messagesMap(): Pick<ReadonlyMap<string, ChannelMessage>, 'get' | 'has'> {
    return this.history;
  }

  /** The time of the newest message, or 0 if there is none. */
  get newestAt(): number {
    return this.history.newest(() => true)?.createdAt ?? 0;
  }

  /** The time of the newest message that the server has confirmed, or 0 if there is none. */
  get knownUntil(): number {
    const { Ready } = ChannelMessageStatus;
    return this.history.newest((read) => (read('status') ?? Ready) === Ready)?.createdAt ?? 0;
  }

  /** Local messages that the server has not confirmed. */
  get unsent(): ChannelMessage[] {
    return this.history.unsent;
  }

  get hasUnread(): boolean {
    return this.user !== null && this.user.lastSeen < this.lastHighlightAt;
  }

  /** The last message, ignoring join and leave messages and blocked or blocking users. */
  get lastMessage(): ChannelMessage | null {
    const held = this.history.newest(this.isHeard) ?? null;
    const { toldLast } = this;
    if (!toldLast || !this.isHeard((name) => toldLast.rawValue(name))) return held;
    if (held && held.createdAt >= toldLast.createdAt) return held;
    return this.messagesMap.get(toldLast.messageId) ?? toldLast;
  }

  private readonly isHeard = (read: Read): boolean => {
    const { blockedByUserIds, blockedUserIds } = this.states.user;
    const author: number | null = read('user_id') ?? null;
    if (read('type_id') === ChannelMessageType.Gate) return false;
    return author === null || !(blockedUserIds.includes(author) || blockedByUserIds.includes(author));
  };

  /** The club, meet, competition, team or customer, if cached. */
  get reference() {
    const { competitions, groups, meets } = this.states;
    switch (this.type) {
      case ChannelType.Group:
        return groups.getByGroupId(Number(this.referenceId)) ?? null;
      case ChannelType.Meet:
        return meets.getByMeetId(this.referenceId) ?? null;
      case ChannelType.CompetitionStaff:
      case ChannelType.CompetitionCaptains:
      case ChannelType.CompetitionTeam: {
        const competition = competitions.getCompetitionById(this.referenceId) ?? null;
        if (this.reference2Id === null) return competition;
        return competition?.teams.find(({ id }) => id === this.reference2Id) ?? null;
      }
      case ChannelType.CustomerFeedback:
      case ChannelType.CustomerActiveFeedback:
      case ChannelType.CustomerReferralSupport:
      case ChannelType.CustomerReferralActiveSupport:
        return this.customer;
      default:
        return null;
    }
  }

  private get customer(): Player | null {
    return this.states.players.getByUserId(Number(this.referenceId));
  }

  get players(): Player[] {
    const { players, user } = this.states;
    const ids = this.users.length ? this.users.map(({ userId }) => userId) : [user.userId];
    const shown = this.type === ChannelType.None ? this.directIds : ids;
    return shown.map((id) => players.getByUserId(id)).filter((player) => player !== null);
  }

  /** The user ids of a direct chat. */
  get directIds(): number[] {
    return this.referenceId.split(',').map(Number).filter(Boolean);
  }

  get title(): string {
    switch (this.type) {
      case ChannelType.None:
        return this.name || this.otherNames;
      case ChannelType.CustomerFeedback:
      case ChannelType.CustomerActiveFeedback:
        return this.titleFor(ManageProductFeedback, 'channels:zumaro_feedback');
      case ChannelType.CustomerReferralSupport:
      case ChannelType.CustomerReferralActiveSupport:
        return this.titleFor(BDSupport, 'channels:customer_referral');
      default:
        return this.name ?? '';
    }
  }

  /** The user's own name in a group that all others have left. */
  private get otherNames(): string {
    const { name: ownName, userId } = this.states.user;
    if (this.reference2Id !== null && !this.directIds.length) return ownName;
    const others = this.players.filter((player) => player.userId !== userId);
    return others.map(({ name }) => name).join(', ');
  }

  /** Staff see the customer's name in the title. */
  private titleFor(permission: UserPermissions, key: string): string {
    const isStaff = this.states.user.permissions.includes(permission);
    return this.customer && isStaff ? i18n.s(`${key}.manager`, { name: this.customer.name }) : i18n.s(key);
  }

  /** For the offline copy. Members are omitted and loaded on demand, unless the chat exists only locally. */
  override toJSON(): Wire {
    const { users, ...record } = super.toJSON();
    const isNew = this.state === ChannelModelState.NEW;
    return { ...record, ...(isNew && { users }), messages: this.history.copy(KEPT) };
  }
}
