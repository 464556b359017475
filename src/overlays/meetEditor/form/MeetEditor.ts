import {
  GroupType,
  MeetParticipantStatus,
  MeetParticipantType,
  MeetPrivacy,
  MeetSportLevelBasis,
  MeetType,
  PLAYERS_PER_TEE_TIME,
  sameWallTime,
  ScheduleFrequencyType,
  type Sport,
  type SportFormat,
  UserStatus,
} from 'contract';
import { actionBound, computed, observable } from 'mobx';
import { getMoment } from '~/common/time';
import { defaultName } from '~/components/activityForm';
import type { Location, Meet, MeetGroup, MeetParticipant } from '~/stores/meets';
import type { StoresStates } from '~/stores/StoresStates';
import { ownHostEntry, setSport, sportsToOffer } from './drafts';

const { User } = MeetParticipantType;
const { Approved, Declined, Invited } = MeetParticipantStatus;

const isPlayerOnly = ({ referenceType, isHost, isCoach }: MeetParticipant) =>
  referenceType === User && !isHost && !isCoach;

export type EditorMode = 'new' | 'edit' | 'duplicate';
type RequiredField =
  | 'tags'
  | 'community'
  | 'start'
  | 'duration'
  | 'teeTimes'
  | 'place'
  | 'name'
  | 'players'
  | 'host';

/** The rules of the meet form: what a choice does to the draft, and when the draft may be saved. */
export class MeetEditor {
  readonly meet: Meet;
  readonly mode: EditorMode;
  /** Distinguishes "to be determined" from "not chosen yet", since neither has a location. */
  @observable accessor isPlaceUndetermined: boolean;
  @observable accessor sendNotifications = true;
  /** Missing values are marked from the first attempt to save. */
  @observable accessor wasSubmitted = false;
  private readonly states: StoresStates;
  private readonly original?: Meet;
  private readonly initialType: MeetType;
  private readonly hadHost: boolean;
  private wasPrivate = false;

  /** A duplicate also needs the original. */
  constructor(states: StoresStates, meet: Meet, mode: EditorMode, original?: Meet) {
    this.states = states;
    this.original = original;
    this.meet = meet;
    this.mode = mode;
    this.initialType = meet.type;
    this.isPlaceUndetermined = this.isEditing && !meet.location;
    this.hadHost = this.isEditing && this.hasHost;
  }

  get isEditing(): boolean {
    return this.mode === 'edit';
  }

  get isListing(): boolean {
    return this.meet.type === MeetType.Listing;
  }

  private get hasNewType(): boolean {
    return this.meet.type !== this.initialType;
  }

  /** Who is left after the save. Another type removes people only then, since the user may still change it back. */
  @computed get participants(): MeetParticipant[] {
    const { participants } = this.meet;
    if (!this.hasNewType) return participants;
    if (!this.isListing) return participants.filter((entry) => this.isOwn(entry) || !isPlayerOnly(entry));
    const kept = participants.filter(({ status }) => status !== Invited);
    return kept.some(({ isHost }) => isHost) ? kept : [...kept, ownHostEntry(this.states)];
  }

  private isOwn({ referenceType, referenceId }: MeetParticipant): boolean {
    return referenceType === User && referenceId === this.states.user.userId;
  }

  get hasHost(): boolean {
    return this.participants.some(({ isHost }) => isHost);
  }

  @computed get sportOptions(): readonly Sport[] {
    const { sport, groupRef } = this.meet;
    if (this.mode === 'new') return sportsToOffer(this.states.user.sports, groupRef?.sport);
    return sport ? [sport] : [];
  }

  get confirmedCount(): number {
    if (this.isEditing) return this.meet.approvedParticipants.length;
    return this.meet.hostStatus === Approved ? 1 : 0;
  }

  get minPlayers(): number {
    return this.isEditing ? this.confirmedCount : 2;
  }

  get namePlaceholder(): string {
    return defaultName(this.states, this.participants, this.meet.sport, this.meet.sportFormatId);
  }

  @computed get missing(): readonly RequiredField[] {
    const { meet, isListing } = this;
    const isGolf = meet.isGolfTeeTime;
    const isExternal = meet.groupRef?.type === GroupType.External;
    const isClubListing = isListing && meet.groups.length > 0 && !isExternal;
    const isMissing: Record<RequiredField, boolean> = {
      // An edit sends only what changed.
      tags: !this.isEditing && (meet.groupRef?.hasDeleted(meet.groupTagIds) ?? false),
      community: !meet.communityId,
      start: !(meet.startDateTime > 0),
      // Golf has no rows for the duration and the number of players: both follow from the tee times.
      duration: !isGolf && meet.duration <= 1,
      players: !isGolf && !isListing && meet.numPlayers <= 1,
      teeTimes: isGolf && !meet.slots.length,
      place: !meet.location && !this.isPlaceUndetermined,
      name: this.isEditing && !meet.name.trim(),
      host: !this.hasHost && (isClubListing || (this.isEditing ? this.hadHost : !isExternal)),
    };
    return (Object.keys(isMissing) as RequiredField[]).filter((field) => isMissing[field]);
  }

  hasError(field: RequiredField): boolean {
    return this.wasSubmitted && this.missing.includes(field);
  }

  @actionBound selectSport(sport: Sport): void {
    const { meet } = this;
    if (sport.id === meet.sportId) return;
    const wasGolf = meet.isGolfTeeTime;
    setSport(meet, sport);
    // Levels don't carry over: a DUPR minimum would lock everybody out of a tennis meet.
    meet.minSportLevelValue = meet.maxSportLevelValue = null;
    meet.sportLevelBasis = MeetSportLevelBasis.SelfRating;
    if (wasGolf) this.startAtFirstTeeTime();
  }

  @actionBound selectFormat(format: SportFormat): void {
    const { meet } = this;
    if (format.id === meet.sportFormatId) return;
    const wasGolf = meet.isGolfTeeTime;
    meet.sportFormatId = format.id;
    meet.duration = format.default_duration;
    meet.numPlayers = Math.max(format.default_player_count, this.confirmedCount);
    if (wasGolf) this.startAtFirstTeeTime();
    if (!meet.isGolfTeeTime) meet.slots = [];
  }

  /** For golf the user chose only a day and tee times. Without a tee time, the form asks for the start. */
  private startAtFirstTeeTime(): void {
    const { meet } = this;
    const day = meet.startDateTimeLocalMoment;
    if (meet.isGolfTeeTime || !meet.startDateTime) return;
    if (meet.slots.length) meet.startDateTime = day.atTimeOfDay(Math.min(...meet.slots)).unix();
    else if (!day.timeOfDay()) meet.startDateTime = 0;
  }

  /** The meet keeps its date and time of day, in the new community's time zone. */
  @actionBound selectCommunity(id: number): void {
    const { meet } = this;
    const [before, after] = [meet.community, meet.storage.communities.getById(id)];
    if (before && after && meet.startDateTime)
      meet.startDateTime = sameWallTime(meet.startDateTime, before.timezone, after.timezone);
    meet.communityId = id;
  }

  /** The hosts of a new meet come from its club. Without any, its creator hosts it. */
  @actionBound setClub(link: MeetGroup | null): void {
    const { meet } = this;
    const isSameClub = link?.groupId === meet.groups[0]?.groupId;
    meet.groups = link ? [link] : [];
    if (this.isEditing || isSameClub) return;
    const isMember = (id: number | null) => link?.group?.members.some(({ userId }) => userId === id) ?? false;
    const isKept = (entry: MeetParticipant) =>
      entry.isDraft || this.isOwn(entry) || isMember(entry.referenceId);
    meet.participants = meet.participants.filter(isKept);
    if (this.hasHost) return;
    const others = meet.participants.filter((entry) => !this.isOwn(entry));
    meet.participants = [ownHostEntry(this.states), ...others];
  }

  @actionBound changeType(type: MeetType): void {
    const { meet } = this;
    if (type === meet.type) return;
    meet.type = type;
    if (this.wasPrivate) meet.privacy = MeetPrivacy.Private;
    // A listing without a club is for everybody.
    this.wasPrivate =
      this.hasNewType && this.isListing && !meet.groups.length && meet.privacy === MeetPrivacy.Private;
    if (this.wasPrivate) meet.privacy = MeetPrivacy.Public;
  }

  /** Gives a draft without a start the first full hour from this time tomorrow. */
  proposeStart(): void {
    this.meet.startDateTime ||= (Math.floor(Date.now() / 3_600_000) + 25) * 3600;
  }

  /** False, with nothing changed, for a start in the past. A golf day may be today: its past tee times are dropped. */
  @actionBound setStart(date: Date): boolean {
    const { meet } = this;
    const start = getMoment(date, meet.community?.timezone).startOf(meet.isGolfTeeTime ? 'day' : 'minute');
    if (meet.isGolfTeeTime) meet.slots = meet.slots.filter((slot) => start.atTimeOfDay(slot).isAfter());
    else if (start.isBefore()) return false;
    meet.startDateTime = start.unix();
    return true;
  }

  /** Null for "to be determined". */
  @actionBound setPlace(location: Location | null): void {
    this.meet.location = location;
    this.isPlaceUndetermined = !location;
    if (!location) this.meet.locationId = null;
  }

  @actionBound setRepeats(weeks: number): void {
    this.meet.repeatInterval = weeks ? ScheduleFrequencyType.Weekly : null;
    this.meet.repeatCount = weeks || null;
  }

  /** Takes the person out together with their guests and reserved spots. */
  @actionBound removePerson(userId: number): void {
    this.meet.participants = this.meet.participants.filter(({ referenceId }) => referenceId !== userId);
  }

  get inviteeIds(): number[] {
    const { userId } = this.states.user;
    return this.meet.participants
      .filter(
        ({ isDraft, referenceType, referenceId }) =>
          isDraft && referenceType === User && referenceId !== userId,
      )
      .map(({ referenceId }) => referenceId!);
  }

  /**
   * A duplicate leaves out whoever couldn't come to the original, hasn't answered, or only had a role. A club tells its
   * members of it.
   */
  get namesLeftOut(): string {
    if (this.meet.groups.length) return '';
    const { blockedUserIds, blockedByUserIds } = this.states.user;
    const invited = this.meet.participants.map(({ referenceId }) => referenceId);
    const hidden = new Set([...invited, ...blockedUserIds, ...blockedByUserIds]);
    const leftOut = this.original?.participants.filter(
      ({ hasRole, reference, referenceId, referenceType, status }) =>
        referenceType === User &&
        (status === Declined || status === Invited || hasRole) &&
        // Closed accounts can't be invited.
        reference?.status === UserStatus.Active &&
        !hidden.has(referenceId),
    );
    return leftOut?.map(({ name }) => name).join(', ') ?? '';
  }

  @actionBound clearInvitees(): void {
    this.meet.participants = this.meet.participants.filter(({ isDraft }) => !isDraft);
  }

  /** Fills in the derived fields. False while something is missing. */
  @actionBound prepareToSave(): boolean {
    const { meet } = this;
    this.wasSubmitted = true;
    if (this.missing.length) return false;
    meet.feeCurrency ||= meet.community?.currency ?? '';
    if (meet.isGolfTeeTime) meet.numPlayers = PLAYERS_PER_TEE_TIME * meet.slots.length;
    return true;
  }

  /** What the save fills in. After a failure the user goes on with the draft as it was. */
  get savedValues(): Partial<Meet> {
    const { meet, namePlaceholder, participants } = this;
    return { name: meet.name.trim() ? meet.name : namePlaceholder, participants };
  }
}
