import {
  GroupVisibility,
  MeetType,
  PLAYERS_PER_TEE_TIME,
  ScheduleParticipantStatus,
  ScheduleParticipantType,
  SchedulePrivacy,
  type SportFormat,
} from 'contract';
import { action, actionBound, computed, observable } from 'mobx';
import { toggled } from '~/common/utilities';
import { editableCopy } from '~/stores/base';
import type { Group } from '~/stores/groups';
import type { Location } from '~/stores/meets';
import { Schedule, ScheduleParticipant } from '~/stores/schedules';
import type { StoresStates } from '~/stores/StoresStates';

type RequiredField = 'tags' | 'start' | 'teeTimes' | 'duration' | 'players' | 'leadTime' | 'host';

const SETTINGS = (Object.keys(Schedule.fields) as (keyof typeof Schedule.fields)[]).filter(
  (field) => field !== 'updateExistingMeets',
);

/** Reads every field, because the wire form also changes when a nested model is merely read. */
const snapshotOf = (schedule: Schedule) => JSON.stringify(SETTINGS.map((field) => schedule[field]));

/** The rules of the schedule form: what a choice does to the draft, and when the draft may be saved. */
export class ScheduleEditor {
  /** The draft. The stored schedule changes only when a save succeeds. */
  readonly schedule: Schedule;
  readonly club: Group;
  /** Missing values are marked from the first attempt to save. */
  @observable accessor wasSubmitted = false;
  /** The stored schedule, serialised once. Null for a new one, and empty once another version may be stored. */
  private original: string | null;

  static forNew(states: StoresStates, club: Group, draft: Schedule): ScheduleEditor {
    if (club.visibility === GroupVisibility.Private) draft.privacy = SchedulePrivacy.Private;
    const creator = {
      reference_type: ScheduleParticipantType.User,
      reference_id: states.user.userId,
      status: ScheduleParticipantStatus.Approved,
      is_host: true,
    };
    if (!club.isExternal) draft.participants = [new ScheduleParticipant(states, creator)];
    return new ScheduleEditor(club, draft, null);
  }

  static forEdit(club: Group, stored: Schedule): ScheduleEditor {
    const draft = editableCopy(stored);
    return new ScheduleEditor(club, draft, snapshotOf(draft));
  }

  private constructor(club: Group, draft: Schedule, original: string | null) {
    this.club = club;
    this.schedule = draft;
    this.original = original;
    draft.feeCurrency ||= club.community?.currency ?? '';
    if (club.isExternal) draft.meetType = MeetType.Listing;
  }

  get isUpdate(): boolean {
    return this.original !== null;
  }

  get isListing(): boolean {
    return this.schedule.meetType === MeetType.Listing;
  }

  @computed get missing(): readonly RequiredField[] {
    const { schedule } = this;
    const isGolf = schedule.isGolfTeeTime;
    const isMissing: Record<RequiredField, boolean> = {
      tags: this.club.hasDeleted(schedule.contextData),
      start: !isGolf && !(schedule.startTime > 0),
      teeTimes: isGolf && !schedule.slots.length,
      duration: schedule.duration === 1 || (!isGolf && !schedule.duration),
      // The tee times decide the number of golfers.
      players: !isGolf && schedule.numPlayers <= 1,
      leadTime: !(schedule.publishLeadTime > 0),
      host: !this.club.isExternal && !schedule.participants.some(({ isHost }) => isHost),
    };
    return (Object.keys(isMissing) as RequiredField[]).filter((field) => isMissing[field]);
  }

  @computed get isValid(): boolean {
    return !this.missing.length && snapshotOf(this.schedule) !== this.original;
  }

  hasError(field: RequiredField): boolean {
    return this.wasSubmitted && this.missing.includes(field);
  }

  /** A duration that the user has changed stays. */
  @action selectFormat(format: SportFormat): void {
    const { schedule } = this;
    if (format.id === schedule.sportFormatId) return;
    const previous = this.club.sport?.formats.find(({ id }) => id === schedule.sportFormatId);
    if (schedule.duration === previous?.default_duration) schedule.duration = format.default_duration;
    schedule.sportFormatId = format.id;
    schedule.numPlayers = format.default_player_count;
  }

  /** Null for "to be determined". */
  @actionBound setPlace(location: Location | null): void {
    this.schedule.location = location;
    if (!location) this.schedule.locationId = null;
  }

  @action toggleTag(tagId: string): void {
    const chosen = toggled(this.schedule.contextData, tagId);
    this.schedule.contextData = this.club.hasDeleted(chosen) ? [] : chosen;
  }

  /** Fills in the derived fields. False while something is missing or nothing has changed. */
  @action prepareToSave(): boolean {
    const { schedule } = this;
    this.wasSubmitted = true;
    if (!this.isValid) return false;
    if (schedule.isGolfTeeTime) {
      schedule.startTime = Math.min(...schedule.slots);
      schedule.numPlayers = PLAYERS_PER_TEE_TIME * schedule.slots.length;
    } else schedule.slots = [];
    // If the response is lost, what is set back has to be saved, too.
    if (this.isUpdate) this.original = '';
    return true;
  }
}
