import { MeetType, ScheduleParticipantType } from 'contract';
import { action, actionBound, computed, observable } from 'mobx';
import { type Schedule, ScheduleParticipant } from '~/stores/schedules';
import type { StoresStates } from '~/stores/StoresStates';
import { type ScheduleRoles, usersOf } from '../SchedulePerson';

const { User } = ScheduleParticipantType;

type Entry = ScheduleRoles & Pick<ScheduleParticipant, 'tags'>;

const ROLE_FIELDS = ['isHost', 'isCoach', 'isPaymentCollector', 'status'] as const;

/** A working copy of a draft schedule's people and their roles. The draft changes only in `apply`. */
export class ParticipantSelection {
  /** By user id: the draft's people in its order, then those added. */
  readonly roles = observable.map<number, Entry>([], { deep: false });
  private readonly states: StoresStates;
  private readonly schedule: Schedule;

  constructor(states: StoresStates, schedule: Schedule) {
    this.states = states;
    this.schedule = schedule;
    for (const { referenceId, isHost, isCoach, isPaymentCollector, status, tags } of usersOf(schedule))
      this.roles.set(referenceId, { isHost, isCoach, isPaymentCollector, status, tags });
  }

  get isManaged(): boolean {
    return this.schedule.meetType === MeetType.Managed;
  }

  @computed get isChanged(): boolean {
    const before = usersOf(this.schedule);
    return (
      before.length !== this.roles.size ||
      before.some((entry) =>
        ROLE_FIELDS.some((field) => entry[field] !== this.roles.get(entry.referenceId)?.[field]),
      )
    );
  }

  @action setRoles(userId: number, roles: ScheduleRoles): void {
    this.roles.set(userId, { ...roles, tags: this.roles.get(userId)?.tags ?? [] });
  }

  @actionBound remove(userId: number): void {
    this.roles.delete(userId);
  }

  @action apply(): void {
    if (!this.isChanged) return;
    const people = [...this.roles].map(([userId, entry]) =>
      Object.assign(
        new ScheduleParticipant(this.states, { reference_type: User, reference_id: userId }),
        entry,
      ),
    );
    const others = this.schedule.participants.filter(({ referenceType }) => referenceType !== User);
    this.schedule.participants = [...others, ...people];
  }
}
