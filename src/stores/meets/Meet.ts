import {
  ChannelType,
  getDUPRRequirementStatus,
  getParticipantLevelRequirementStatus,
  getSelfRatingValue,
  MeetParticipantRequirementStatus,
  MeetParticipantTag,
  MeetParticipantType,
  MeetPrivacy,
  type MeetRecord,
  type MeetRequestExtras,
  MeetSportLevelBasis,
  PICKLEBALL_SPORT_ID,
  type RefusedMeetRecord,
  SportFormatMeetType,
} from 'contract';
import { getMoment } from '~/common/time';
import { calculateDistance } from '~/common/utilities';
import { model, type Wire } from '../base';
import { levelLabel } from './levelLabel';
import { settlePlace } from './Location';
import { meetFields, participants } from './meetFields';
import type { MeetGroup } from './MeetGroup';
import type { MeetParticipant } from './participants/MeetParticipant';
import { userColorOf, userStatusOf } from './userStatus';

/** How long a meet's chat stays open after the end. */
const ARCHIVED_AFTER = 14 * 86400;

/** One gathering to play a sport at some time and place. */
export class Meet extends model<
  MeetRecord | RefusedMeetRecord | MeetRequestExtras,
  'kudos' | 'calendar_event_id'
>()(meetFields) {
  override parseJson(wire?: Wire | null): this {
    return super.parseJson(wire && settlePlace(wire));
  }

  /** Takes over the whole list, as the server answers to changes that concern many. */
  takeParticipants(records: Wire[]): void {
    this.participants = participants.build!(records, this.participants, this.states);
  }

  /** The participant as the last load of the meet brought it. */
  lastSaid(entry: MeetParticipant): Wire | undefined {
    const records: Wire[] = this.brought('participants') ?? [];
    return records.find(({ id }) => id === entry.id);
  }

  /** Tells meets from competitions in mixed lists. */
  get context() {
    return 'meet' as const;
  }

  get endDateTime(): number {
    return this.startDateTime + this.duration;
  }

  get sport() {
    return this.storage.sports.getSportById(this.sportId);
  }

  get sportFormat() {
    return this.sport?.formats.find(({ id }) => id === this.sportFormatId);
  }

  get isGolfTeeTime(): boolean {
    return this.sportFormat?.meet_type === SportFormatMeetType.GolfTeeTime;
  }

  get community() {
    return this.storage.communities.getById(this.communityId);
  }

  get startDateTimeLocalMoment() {
    return getMoment(this.startDateTime * 1000, this.community?.timezone);
  }

  get groupRef() {
    return this.groups[0]?.group;
  }

  get groupTagIds(): readonly string[] {
    return this.groups[0]?.groupTagIds ?? [];
  }

  get userGroup(): MeetGroup | undefined {
    return this.groups.find((link) => link.isUserInGroup);
  }

  get isInClub(): boolean {
    return this.userGroup !== undefined;
  }

  get scheduleRef() {
    return this.scheduleId === null ? undefined : this.states.schedules.getByScheduleId(this.scheduleId);
  }

  get chatChannel() {
    return this.states.channels.findChannelByReference(ChannelType.Meet, String(this.id));
  }

  /**
   * The entry of the signed-in user. Lists ask every meet for it, so it is found without observing each participant:
   * whose an entry is changes only together with the list.
   */
  get userParticipant(): MeetParticipant | undefined {
    const { userId } = this.states.user;
    if (userId === null) return undefined;
    return this.participants.find(
      (entry) =>
        entry.brought('reference_id') === userId &&
        entry.brought('reference_type') !== MeetParticipantType.PlusOne,
    );
  }

  get userPaymentCollector(): MeetParticipant | undefined {
    const collector = this.participants.find(
      ({ isPaymentCollector, referenceId }) => isPaymentCollector && referenceId !== null,
    );
    return collector ?? this.participants.find(({ isHost }) => isHost);
  }

  get approvedParticipants(): MeetParticipant[] {
    return this.participants.filter(({ isConfirm }) => isConfirm);
  }

  /** Whoever has answered first comes first. */
  get sortedParticipants(): MeetParticipant[] {
    return this.participants.toSorted((a, b) => a.lastStatusUpdatedAt - b.lastStatusUpdatedAt);
  }

  get participantsIdMap(): ReadonlyMap<number, MeetParticipant> {
    return new Map(this.participants.map((entry) => [entry.id, entry]));
  }

  /** From the device to the place, in the unit of the filters. */
  get distance(): number | null {
    const { location } = this;
    const { coords } = this.states.app.ui;
    if (!location) return null;
    const { distanceUnit } = this.states.filters;
    return calculateDistance(
      distanceUnit,
      coords.latitude,
      coords.longitude,
      location.latitude,
      location.longitude,
    );
  }

  get allowShare(): boolean {
    return this.privacy === MeetPrivacy.Public || this.mayHandOnToken;
  }

  /** The link for sharing. That of a private meet opens it only when somebody shares it who may let others in. */
  get uri(): string {
    const link = `${this.states.app.wwwRoot}/m/${this.referenceCode}`;
    const opens = this.privacy === MeetPrivacy.Private && this.mayHandOnToken && this.accessToken;
    return opens ? `${link}?at=${this.accessToken}` : link;
  }

  private get mayHandOnToken(): boolean {
    return this.userParticipant?.isHost || this.groups[0]?.isUserInGroup || false;
  }

  get userStatus() {
    return userStatusOf(this);
  }

  get userColor(): string {
    return userColorOf(this);
  }

  get hasAccess(): boolean {
    return (
      this.privacy === MeetPrivacy.Public ||
      this.states.user.hasPrivilegedAccess ||
      this.userParticipant !== undefined ||
      this.groups.some((link) => link.isForUser)
    );
  }

  /** It stands in the user's own lists: by an entry, or as a meet of one of the user's clubs. */
  get concernsUser(): boolean {
    if (this.userParticipant) return true;
    return this.privacy === MeetPrivacy.Public ? this.isInClub : this.groups.some((link) => link.isForUser);
  }

  get isFull(): boolean {
    // A draft may not say yet how many can play.
    return this.brought('num_players') != null && this.approvedParticipants.length >= this.numPlayers;
  }

  get isPast(): boolean {
    return this.endDateTime < this.states.app.currentTimestamp;
  }

  get isArchived(): boolean {
    return this.endDateTime + ARCHIVED_AFTER < this.states.app.currentTimestamp;
  }

  get isShowGiveKudos(): boolean {
    const { userParticipant: own } = this;
    const { Dropper, Excused, NoShow } = MeetParticipantTag;
    if (!own || own.tags.some((tag) => tag === NoShow || tag === Excused || tag === Dropper)) return false;
    return (own.isConfirm || own.isCoach || own.isReferee) && this.approvedParticipants.length > 0;
  }

  /** A host has blocked the user. */
  get isJoinBlocked(): boolean {
    const { blockedByUserIds } = this.states.user;
    return this.participants.some(
      ({ isHost, referenceId }) => isHost && referenceId !== null && blockedByUserIds.includes(referenceId),
    );
  }

  get minSportLevelLabel(): string | undefined {
    return levelLabel(this.sport, this.minSportLevelValue);
  }

  get maxSportLevelLabel(): string | undefined {
    return levelLabel(this.sport, this.maxSportLevelValue);
  }

  get levelRequirementStatus(): MeetParticipantRequirementStatus {
    return getParticipantLevelRequirementStatus(this, {
      selfRatingValue: getSelfRatingValue(this.sport, this.states.user.sportsLevelsIds),
      duprSingles: this.userDUPR?.singles,
      duprDoubles: this.userDUPR?.doubles,
    });
  }

  get duprRequirementStatus(): MeetParticipantRequirementStatus {
    return getDUPRRequirementStatus(this.sportConfig, this.autoApproval, Boolean(this.userDUPR?.duprId));
  }

  get isAutoApprovedUser(): boolean {
    const { Approved } = MeetParticipantRequirementStatus;
    return (
      this.autoApproval && this.levelRequirementStatus === Approved && this.duprRequirementStatus === Approved
    );
  }

  /** The level is judged by an outside rating that the user does not have, or that the app does not know yet. */
  get lacksRating(): boolean {
    return this.sportLevelBasis !== MeetSportLevelBasis.SelfRating && !this.userDUPR?.duprId;
  }

  /** The ratings are those of pickleball, whatever the meet's sport. */
  private get userDUPR() {
    const player = this.states.players.getByUserId(this.states.user.userId);
    return player?.sports.find(({ sportId }) => sportId === PICKLEBALL_SPORT_ID)?.ratings?.dupr;
  }
}
