import {
  ChannelType,
  getDUPRRequirementStatus,
  getParticipantLevelRequirementStatus,
  getSelfRatingValue,
  MeetParticipantRequirementStatus,
  MeetParticipantType,
  MeetPrivacy,
  type MeetRecord,
  type MeetRequestExtras,
  MeetSportLevelBasis,
  PICKLEBALL_SPORT_ID,
  type RefusedMeetRecord,
  SportFormatMeetType,
  wasAbsent,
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
import { ownStartOf } from './ownStart';

/** Seconds for which a meet's chat stays open after the meet ends. */
const ARCHIVED_AFTER = 14 * 86400;

/** One gathering to play a sport at some time and place. */
export class Meet extends model<
  MeetRecord | RefusedMeetRecord | MeetRequestExtras,
  'kudos' | 'calendar_event_id'
>()(meetFields) {
  override parseJson(wire?: Wire | null): this {
    // The user has no access any more: nothing but the public fields stays, and the event in the device's calendar.
    if (wire?.not_authorized)
      return this.replaceJson({ calendar_event_id: this.rawValue('calendar_event_id'), ...wire });
    return super.parseJson(wire && settlePlace(wire));
  }

  /** Replaces the participants with the full list that bulk changes return. */
  takeParticipants(records: Wire[]): void {
    this.participants = participants.build!(records, this.participants, this.states);
  }

  /** The participant's raw record from the meet's last load. */
  lastLoadedRecord(entry: MeetParticipant): Wire | undefined {
    const records: Wire[] = this.rawValue('participants') ?? [];
    return records.find(({ id }) => id === entry.id);
  }

  /** Distinguishes meets from competitions in mixed lists. */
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

  get ownStartDateTime(): number {
    return ownStartOf(this);
  }

  get ownStartLocalMoment() {
    return getMoment(this.ownStartDateTime * 1000, this.community?.timezone);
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
   * The signed-in user's entry. Lists read this for every meet, so it avoids observing each participant. That
   * is safe because an entry's user changes only when the list is replaced.
   */
  get userParticipant(): MeetParticipant | undefined {
    const { userId } = this.states.user;
    if (userId === null) return undefined;
    return this.candidatesBy('participants', 'reference_id', userId).find(
      (entry) =>
        entry.rawValue('reference_id') === userId &&
        entry.rawValue('reference_type') !== MeetParticipantType.PlusOne,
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

  /** Sorted by the time of their last status change, earliest first. */
  get sortedParticipants(): MeetParticipant[] {
    return this.participants.toSorted((a, b) => a.lastStatusUpdatedAt - b.lastStatusUpdatedAt);
  }

  get participantsIdMap(): ReadonlyMap<number, MeetParticipant> {
    return new Map(this.participants.map((entry) => [entry.id, entry]));
  }

  /** From the device to the location, in the filters' distance unit. */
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
    return this.privacy === MeetPrivacy.Public || this.canShareToken;
  }

  /** Opens a private meet for others. Only for users who may invite them. */
  get tokenToShare(): string | undefined {
    const isPrivate = this.privacy === MeetPrivacy.Private;
    return (isPrivate && this.canShareToken && this.accessToken) || undefined;
  }

  /** The link to share. */
  get uri(): string {
    const link = `${this.states.app.wwwRoot}/m/${this.referenceCode}`;
    return this.tokenToShare ? `${link}?at=${this.tokenToShare}` : link;
  }

  private get canShareToken(): boolean {
    return this.userParticipant?.isHost || this.groups[0]?.isUserInGroup || false;
  }

  /** The server has not confirmed the user's answer yet. */
  get isSendingAnswer(): boolean {
    return this.states.unsent.get('meetAnswer', this.id) !== undefined;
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

  /** Whether it appears in the user's own lists: as a participant, or as a meet of one of their clubs. */
  get concernsUser(): boolean {
    if (this.userParticipant) return true;
    return this.privacy === MeetPrivacy.Public ? this.isInClub : this.groups.some((link) => link.isForUser);
  }

  get isFull(): boolean {
    // A draft may have no player limit yet.
    return this.rawValue('num_players') != null && this.approvedParticipants.length >= this.numPlayers;
  }

  get isPast(): boolean {
    return this.states.app.isPast(this.endDateTime);
  }

  get isArchived(): boolean {
    return this.states.app.isPast(this.endDateTime + ARCHIVED_AFTER);
  }

  get isShowGiveKudos(): boolean {
    const { userParticipant: own } = this;
    if (!own || wasAbsent(own.tags)) return false;
    return (own.isConfirm || own.isCoach || own.isReferee) && this.approvedParticipants.length > 0;
  }

  /** There is a block between a host and the user. */
  get isJoinBlocked(): boolean {
    const { blockedByUserIds, blockedUserIds } = this.states.user;
    const blocked = new Set<number | null>([...blockedByUserIds, ...blockedUserIds]);
    return this.participants.some(({ isHost, referenceId }) => isHost && blocked.has(referenceId));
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

  /** The meet's level is based on an external rating that the user lacks, or that has not loaded yet. */
  get lacksRating(): boolean {
    return this.sportLevelBasis !== MeetSportLevelBasis.SelfRating && !this.userDUPR?.duprId;
  }

  /** Always the pickleball ratings, whatever the meet's sport. */
  private get userDUPR() {
    const player = this.states.players.getByUserId(this.states.user.userId);
    return player?.sports.find(({ sportId }) => sportId === PICKLEBALL_SPORT_ID)?.ratings?.dupr;
  }
}
