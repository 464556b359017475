import { GroupUserStatus, MeetParticipantStatus, MeetParticipantType } from 'contract';
import { action, actionBound, computed, observable } from 'mobx';
import { type Meet, MeetParticipant } from '~/stores/meets';
import type { StoresStates } from '~/stores/StoresStates';

const { Spectator } = MeetParticipantStatus;
const { User } = MeetParticipantType;
const { Admin, Member } = GroupUserStatus;

type Roles = Pick<MeetParticipant, 'status' | 'isHost' | 'isCoach'>;

const NO_ROLES: Roles = { status: Spectator, isHost: false, isCoach: false };

const isSame = (a: Roles, b?: Roles) =>
  a.status === b?.status && a.isHost === b.isHost && a.isCoach === b.isCoach;

/** A working copy of a draft meet's people and their roles. The draft changes only in `apply`. */
export class RoleSelection {
  /** By user id: the draft's people in its order, then those added. */
  readonly roles = observable.map<number, Roles>([], { deep: false });
  private readonly states: StoresStates;
  private readonly meet: Meet;

  constructor(states: StoresStates, meet: Meet) {
    this.states = states;
    this.meet = meet;
    for (const { referenceId, status, isHost, isCoach } of this.draftPeople)
      this.roles.set(referenceId!, { status, isHost, isCoach });
  }

  private get draftPeople(): MeetParticipant[] {
    return this.meet.participants.filter(({ referenceType }) => referenceType === User);
  }

  @computed get isChanged(): boolean {
    const { draftPeople, roles } = this;
    return (
      draftPeople.length !== roles.size ||
      draftPeople.some((entry) => !isSame(entry, roles.get(entry.referenceId!)))
    );
  }

  private isCreator(userId: number): boolean {
    return !this.meet.id && userId === this.states.user.userId;
  }

  /** Whoever creates a meet hosts it, unless a member of its club does: others have to accept first. */
  mustHost(userId: number): boolean {
    if (!this.isCreator(userId)) return false;
    const isMember = (id: number) => {
      const status = this.meet.groupRef?.getMembership(id)?.status;
      return status === Admin || status === Member;
    };
    return ![...this.roles].some(([id, { isHost }]) => isHost && id !== userId && isMember(id));
  }

  @actionBound remove(userId: number): void {
    if (!this.mustHost(userId)) this.roles.delete(userId);
  }

  /**
   * Makes the person a host who doesn't play; from such a host it takes the role away. Whether the creator of a new
   * meet plays is chosen in the form.
   */
  @action toggleHost(userId: number): void {
    const current = this.roles.get(userId) ?? NO_ROLES;
    if (current.isHost && this.mustHost(userId)) return;
    const isHost = !(current.isHost && (current.status === Spectator || this.isCreator(userId)));
    this.update(userId, { ...current, isHost, status: Spectator });
  }

  @action toggleCoach(userId: number): void {
    const current = this.roles.get(userId) ?? NO_ROLES;
    this.update(userId, { ...current, isCoach: !current.isCoach });
  }

  /** A spectator without a role has no reason to stay; a player does. */
  private update(userId: number, roles: Roles): void {
    if (isSame(NO_ROLES, roles)) this.roles.delete(userId);
    else this.roles.set(userId, roles);
  }

  /** Keeps the participant objects of those who stay, and with them ids, teams, courts and payments. */
  @action apply(): void {
    if (!this.isChanged) return;
    const existing = new Map(this.draftPeople.map((entry) => [entry.referenceId, entry]));
    const people = [...this.roles].map(([userId, roles]) => {
      const entry =
        existing.get(userId) ??
        new MeetParticipant(this.states, { reference_type: User, reference_id: userId });
      Object.assign(entry, roles);
      // Clearing or re-picking the invitees must not drop a host or a coach.
      if (roles.isHost || roles.isCoach) entry.isDraft = false;
      return entry;
    });
    this.meet.participants = [
      ...this.meet.participants.filter(({ referenceType }) => referenceType !== User),
      ...people,
    ];
  }
}
