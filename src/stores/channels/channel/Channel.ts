import { ChannelMessageType, type ChannelRecord, ChannelType, UserPermissions } from 'contract';
import i18n from '~/common/i18n';
import { local, many, model, nullable, number, one, oneOf, text, type Wire } from '../../base';
import type { Player } from '../../players/Player';
import type { StoresStates } from '../../StoresStates';
import { ChannelMessage, ChannelMessageStatus } from '../messaging/ChannelMessage';
import { ChannelUser } from '../user/ChannelUser';
import { MessageHistory, type Read } from './MessageHistory';

/** How much of a chat the device knows. Stored with the offline copy. */
export const ChannelModelState = {
  /** A direct chat that the server does not know yet. */
  NEW: 1,
  /** A placeholder for a chat that is being loaded. */
  PENDING: 2,
  LOADED: 3,
  STALE: 4,
  /** Gone, but a view may still hold it. */
  DELETED: 5,
} as const;
export type ChannelModelState = (typeof ChannelModelState)[keyof typeof ChannelModelState];

/** So many messages are kept for the next start. */
const KEPT = 50;

const { ManageProductFeedback, BDSupport } = UserPermissions;

/** One conversation. */
export class Channel extends model<ChannelRecord, 'state'>()({
  id: text('id'),
  /** People may give direct chats a name; others have that of what they belong to. */
  name: nullable(text('name')),
  type: oneOf('type', ChannelType.None as ChannelType),
  /** The meet, club, competition or customer. Of a direct chat the others' ids; while it is new, everybody's. */
  referenceId: text('reference_id'),
  /** The team of a competition. */
  reference2Id: nullable(text('reference2_id')),
  createdAt: number('created_at'),
  /** In milliseconds, like `lastHighlightAt`. */
  updatedAt: number('updated_at'),
  archivedAt: nullable(number('archived_at')),
  /** When something was said last that makes the chat unread. */
  lastHighlightAt: number('last_highlight_at'),
  state: oneOf('state', ChannelModelState.PENDING as ChannelModelState),
  /** The signed-in user's own place; null for whoever is not in it. */
  user: nullable(one('user', () => ChannelUser, 'user_id')),
  /** Everybody in it; empty until the list was asked for. */
  users: many('users', () => ChannelUser, 'user_id'),
  /** What the server says was said last, which may lie before the held messages. */
  toldLast: nullable(one('last_message', () => ChannelMessage, 'message_id')),
  /** The message that is being written. */
  draftMessage: local<ChannelMessage | null>('draft', null),
}) {
  private readonly history: MessageHistory;
  /** The id that this device had given it, before the server answered with a chat of the same people. */
  formerId: string | null = null;

  constructor(states: StoresStates, wire?: Wire | null) {
    super(states);
    this.history = new MessageHistory(states);
    this.parseJson(wire);
  }

  /** Messages are added to the held ones. */
  override parseJson(reply?: Wire | null): this {
    if (!reply) return this;
    const { messages, ...rest } = reply;
    super.parseJson(rest);
    if (messages) this.history.merge(messages);
    return this;
  }

  /** Gives the messages of these records back, newest first. */
  mergeMessagesJson(records: readonly Wire[]): ChannelMessage[] {
    this.history.merge(records);
    return records
      .map((record) => this.history.get(record.message_id)!)
      .sort((a, b) => b.createdAt - a.createdAt);
  }

  /** Replaces the list of members. The own entry is the own place, too. */
  mergeUsersJson(records: readonly Wire[]): void {
    super.parseJson({ users: records });
    this.user = this.users.find(({ userId }) => userId === this.states.user.userId) ?? this.user;
  }

  /** A message that is written here, and not sent yet. */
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

  /** By their ids. */
  get messagesMap(): Pick<ReadonlyMap<string, ChannelMessage>, 'get' | 'has'> {
    return this.history;
  }

  /** When the newest of them was written; 0 without any. */
  get newestAt(): number {
    return this.history.newest(() => true)?.createdAt ?? 0;
  }

  /** When the newest of those was written that the server has, too; 0 without any. */
  get knownUntil(): number {
    const { Ready } = ChannelMessageStatus;
    return this.history.newest((read) => (read('status') ?? Ready) === Ready)?.createdAt ?? 0;
  }

  get hasUnsent(): boolean {
    return this.history.unsent.length > 0;
  }

  /** Nobody is sending them any more: the app was closed meanwhile. */
  failUnsent(): void {
    for (const message of this.history.unsent) message.status = ChannelMessageStatus.Failed;
  }

  get hasUnread(): boolean {
    return this.user !== null && this.user.lastSeen < this.lastHighlightAt;
  }

  /** What was said last by somebody whom the user wants to hear. */
  get lastMessage(): ChannelMessage | null {
    const held = this.history.newest(this.isHeard) ?? null;
    const { toldLast } = this;
    if (!toldLast || !this.isHeard((name) => toldLast.brought(name))) return held;
    if (held && held.createdAt >= toldLast.createdAt) return held;
    return this.messagesMap.get(toldLast.messageId) ?? toldLast;
  }

  private readonly isHeard = (read: Read): boolean => {
    const { blockedByUserIds, blockedUserIds } = this.states.user;
    const author: number | null = read('user_id') ?? null;
    if (read('type_id') === ChannelMessageType.Gate) return false;
    return author === null || !(blockedUserIds.includes(author) || blockedByUserIds.includes(author));
  };

  /** The club, meet, competition, team or customer, as far as it is held. */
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

  /** Of a direct chat. */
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

  private get otherNames(): string {
    const { userId } = this.states.user;
    const others = this.players.filter((player) => player.userId !== userId);
    return others.map(({ name }) => name).join(', ');
  }

  /** The staff see whose chat it is. */
  private titleFor(permission: UserPermissions, key: string): string {
    const isStaff = this.states.user.permissions.includes(permission);
    return this.customer && isStaff ? i18n.s(`${key}.manager`, { name: this.customer.name }) : i18n.s(key);
  }

  /** For the offline copy. The members are loaded when they are looked at, unless only this device knows them. */
  override toJSON(): Wire {
    const { users, ...record } = super.toJSON();
    const isNew = this.state === ChannelModelState.NEW;
    return { ...record, ...(isNew && { users }), messages: this.history.copy(KEPT) };
  }
}
