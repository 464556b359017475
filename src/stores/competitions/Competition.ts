import {
  areSeedsLocked,
  ChannelType,
  CompetitionParticipantReferenceType,
  type CompetitionRecord,
  CompetitionParticipantType,
  CompetitionReferenceType,
  CompetitionStage,
  CompetitionStatus,
  ContentChannelType,
  familyOf,
  RACQUET_SPORTS,
  type RefusedCompetitionRecord,
  takesTeams,
} from 'contract';
import { computed } from 'mobx';
import { model, type Wire } from '../base';
import { ContentChannel } from '../content/ContentChannel';
import type { StoresStates } from '../StoresStates';
import { competitionFields } from './competitionFields';
import { describeDrawFormat, type DrawFormatData } from './drawFormats';
import type { CompetitionParticipant } from './participants/CompetitionParticipant';
import { perList } from './perList';
import type { CompetitionTeam } from './teams/CompetitionTeam';
import type { CompetitionTeamMember } from './teams/CompetitionTeamMember';

/** A competition's status as displayed. */
export const CompetitionUIStatus = {
  Draft: 'draft',
  /** A draft that has everything it needs. */
  Publishable: 'publishable',
  Open: 'open',
  OpenLocked: 'open_locked',
  Started: 'started',
  /** Every match is finished, so the competition can be ended. */
  Complete: 'complete',
  Ended: 'ended',
  Cancelled: 'cancelled',
} as const;
export type CompetitionUIStatus = (typeof CompetitionUIStatus)[keyof typeof CompetitionUIStatus];

/** Seconds after its end until a competition counts as archived. */
const ARCHIVED_AFTER = 7 * 86_400;

const teamsById = perList(
  (teams: readonly CompetitionTeam[]) => new Map(teams.map((team) => [team.rawValue('id'), team])),
);
const participantsById = perList(
  (all: readonly CompetitionParticipant[]) => new Map(all.map((entry) => [entry.rawValue('id'), entry])),
);
/** Cached per list: a participant's user changes only when the list is replaced. */
const participantsByUser = perList((all: readonly CompetitionParticipant[]) => {
  const users = all.filter(
    (entry) => entry.rawValue('reference_type') === CompetitionParticipantReferenceType.User,
  );
  return new Map(users.toReversed().map((entry) => [entry.rawValue('reference_id') as number, entry]));
});
const membersByParticipant = perList((members: readonly CompetitionTeamMember[]) => {
  const byParticipant = new Map<string, CompetitionTeamMember[]>();
  for (const member of members) {
    const id: string = member.rawValue('competition_participant_id');
    byParticipant.set(id, [...(byParticipant.get(id) ?? []), member]);
  }
  return byParticipant;
});

const membersByTeam = perList((members: readonly CompetitionTeamMember[]) => {
  const byTeam = new Map<string, CompetitionTeamMember[]>();
  for (const member of members) {
    const id: string = member.rawValue('team_id');
    byTeam.set(id, [...(byTeam.get(id) ?? []), member]);
  }
  return byTeam;
});

/** A tournament, with its participants, teams, matches and results. */
export class Competition extends model<
  CompetitionRecord | RefusedCompetitionRecord,
  'kudos' | 'draft_team_participants'
>()(competitionFields) {
  /** Equals the server's hash while the cached data is up to date. Not observable, since no view shows it. */
  hash: string;

  constructor(states: StoresStates, wire?: Wire | null) {
    super(states, { theme: {}, ...wire });
    this.hash = wire?.hash ?? '';
  }

  override parseJson(wire?: Wire | null): this {
    if (wire?.hash !== undefined) this.hash = wire.hash;
    return super.parseJson(wire);
  }

  override toJSON(): Wire {
    return { ...super.toJSON(), hash: this.hash };
  }

  /** Distinguishes competitions from meets in mixed lists. */
  get context() {
    return 'competition' as const;
  }

  getTeam(id: string | null): CompetitionTeam | undefined {
    return id === null ? undefined : teamsById(this.candidatesBy('teams', 'id', id)).get(id);
  }

  /** Of any status, in the server's order. */
  getTeamMembers(teamId: string | null | undefined): readonly CompetitionTeamMember[] {
    return (teamId ? membersByTeam(this.teamMembers).get(teamId) : undefined) ?? [];
  }

  getApprovedMembers(teamId: string | null | undefined): readonly CompetitionTeamMember[] {
    return this.getTeamMembers(teamId).filter((member) => member.isApproved);
  }

  /** The player behind a team of one. Undefined in a team competition. */
  getSinglePlayer(teamId: string | null | undefined): CompetitionParticipant | undefined {
    return this.isSinglePlayer ? this.getTeamMembers(teamId)[0]?.participant : undefined;
  }

  get isSinglePlayer(): boolean {
    return this.participantType === CompetitionParticipantType.SinglePlayer;
  }

  get isUserAdmin(): boolean {
    return this.userParticipant?.isAdmin ?? false;
  }

  /** Others only ask questions in the discussion. */
  get mayPost(): boolean {
    return this.isUserAdmin || (this.userParticipant?.isApproved ?? false);
  }

  /** False for a competition that is known only from the community's list, which has no matches. */
  get hasMatches(): boolean {
    return this.matches.length > 0 || this.rawValue('matches') !== undefined;
  }

  /** A draft, or open for registration. */
  get isBeforeStart(): boolean {
    return this.status === CompetitionStatus.Draft || this.status === CompetitionStatus.Open;
  }

  /** Started or ended, but not cancelled. */
  get hasStarted(): boolean {
    return this.status === CompetitionStatus.Started || this.status === CompetitionStatus.Ended;
  }

  /** Ended or cancelled. */
  get isOver(): boolean {
    return this.status === CompetitionStatus.Ended || this.status === CompetitionStatus.Cancelled;
  }

  /** Players see the draw at the latest when the competition starts. */
  get isDrawOpen(): boolean {
    return this.revealDraw || this.hasStarted;
  }

  /** Once it has started, when the first match is: rain may have moved them all. */
  @computed get firstStart(): number {
    const matches = this.hasStarted ? this.matches : [];
    const toPlay = matches.filter(({ isRemoved, team1Id, team2Id }) => !isRemoved && team1Id && team2Id);
    return toPlay.length ? Math.min(...toPlay.map(({ startsAt }) => startsAt)) : this.startDateTime;
  }

  /** Playoff and consolation matches are locked meanwhile. A forfeited match counts as finished. */
  @computed get hasUnfinishedPoolMatches(): boolean {
    // The main bracket of an elimination has the stage of pool matches.
    if (familyOf({ draw_format: this.drawFormat }) !== 'pool play') return false;
    return this.matches.some(
      (match) =>
        match.stage === CompetitionStage.Regular &&
        !match.isRemoved &&
        !match.isCompleted &&
        !match.isCancelled,
    );
  }

  @computed get areSeedsLocked(): boolean {
    return areSeedsLocked(
      this.matches.map((match) => ({ ...match.facts, scores: match.points })),
      { draw_format: this.drawFormat },
    );
  }

  getParticipant(id: string): CompetitionParticipant | undefined {
    return participantsById(this.participants).get(id);
  }

  getParticipantOfUser(userId: number | null): CompetitionParticipant | undefined {
    return userId === null ? undefined : participantsByUser(this.participants).get(userId);
  }

  @computed get UIStatus(): CompetitionUIStatus | undefined {
    const { Draft, Publishable, Open, OpenLocked, Started, Complete, Ended, Cancelled } = CompetitionUIStatus;
    switch (this.status) {
      case CompetitionStatus.Draft:
        return this.drawFormat ? Publishable : Draft;
      case CompetitionStatus.Open:
        return this.lockRegistration ? OpenLocked : Open;
      case CompetitionStatus.Started:
        return this.isPlayed ? Complete : Started;
      case CompetitionStatus.Ended:
        return Ended;
      case CompetitionStatus.Cancelled:
        return Cancelled;
      default:
        return undefined;
    }
  }

  private get isPlayed(): boolean {
    return this.matches.length > 0 && this.matches.every((match) => match.isRemoved || match.isCompleted);
  }

  get isPast(): boolean {
    return this.states.app.isPast(this.endDateTime);
  }

  get isArchived(): boolean {
    return (
      this.status === CompetitionStatus.Ended && this.states.app.isPast(this.endDateTime + ARCHIVED_AFTER)
    );
  }

  /** Whether it appears in the user's own lists. Cancelled ones stay until their planned end. */
  get isCurrent(): boolean {
    const { status, startDateTime, duration } = this;
    if (status === CompetitionStatus.Ended) return false;
    if (status === CompetitionStatus.Cancelled && this.states.app.isPast(startDateTime + duration))
      return false;
    return this.userParticipant !== undefined || (this.referenceGroup?.isUserInGroup ?? false);
  }

  get sport() {
    return this.storage.sports.getSportById(this.sportId);
  }

  get isRacquetSport(): boolean {
    const names: readonly string[] = RACQUET_SPORTS;
    return this.sport !== undefined && names.includes(this.sport.key);
  }

  get minSportLevel() {
    return this.sport?.levels.find(({ id }) => id === this.participantMinLevel);
  }

  get maxSportLevel() {
    return this.sport?.levels.find(({ id }) => id === this.participantMaxLevel);
  }

  get community() {
    return this.storage.communities.getById(this.communityId);
  }

  get admins(): readonly CompetitionParticipant[] {
    return this.participants.filter(({ isAdmin }) => isAdmin);
  }

  get userParticipant(): CompetitionParticipant | undefined {
    const { userId } = this.states.user;
    if (userId === null) return undefined;
    return participantsByUser(this.candidatesBy('participants', 'reference_id', userId)).get(userId);
  }

  get userTeamMembers(): readonly CompetitionTeamMember[] {
    const own = this.userParticipant;
    if (!own) return [];
    const candidates = this.candidatesBy('teamMembers', 'competition_participant_id', own.id);
    const members = membersByParticipant(candidates).get(own.id);
    return members?.filter((member) => !member.isDeclined) ?? [];
  }

  get userTeamMember(): CompetitionTeamMember | undefined {
    return this.userTeamMembers.find((member) => member.isApproved);
  }

  get userTeam(): CompetitionTeam | undefined {
    return this.userTeamMember?.team;
  }

  @computed get confirmedTeams(): readonly CompetitionTeam[] {
    return this.teams.filter((team) => team.isConfirmed);
  }

  /** Whoever signs up now has to wait for a spot. */
  get isFull(): boolean {
    return this.confirmedTeams.length >= this.participantMaxCount;
  }

  /** Players are shown without their names. */
  get isHideRoster(): boolean {
    return this.hideRoster && this.isBeforeStart && !this.userParticipant?.isAdmin;
  }

  get takesTeams(): boolean {
    return takesTeams({ status: this.status, draw_format: this.drawFormat });
  }

  /** The approved membership of each participant. */
  @computed get participantTeamMemberMap(): ReadonlyMap<string, CompetitionTeamMember> {
    const approved = this.teamMembers.filter((member) => member.isApproved);
    return new Map(approved.map((member) => [member.competitionParticipantId, member]));
  }

  get activeParticipantUserIds(): number[] {
    return this.participants
      .filter(({ isApproved, referenceId }) => isApproved && referenceId !== null)
      .map(({ referenceId }) => referenceId!);
  }

  /** Empty without a format. */
  get drawFormatData(): Partial<DrawFormatData> {
    return describeDrawFormat(this.drawFormat);
  }

  get groupReference() {
    return this.references.find(({ referenceType }) => referenceType === CompetitionReferenceType.Group);
  }

  /** The club that hosts it. */
  get referenceGroup() {
    return this.groupReference?.reference;
  }

  get staffChannel() {
    return this.states.channels.findChannelByReference(ChannelType.CompetitionStaff, this.id);
  }

  get teamChannel() {
    const team = this.userTeam;
    return team && this.states.channels.findChannelByReference(ChannelType.CompetitionTeam, this.id, team.id);
  }

  /** The feed for its announcements and questions. */
  get contentChannel(): ContentChannel {
    return new ContentChannel(this.states, {
      competition_id: this.id,
      name: this.name,
      type: ContentChannelType.Competition,
    });
  }

  /** Opens a private competition for others. Only for admins. */
  get tokenToShare(): string | undefined {
    return (this.userParticipant?.isAdmin && this.accessToken) || undefined;
  }

  /** The link to share. */
  get uri(): string {
    const link = `${this.states.app.wwwRoot}/c/${this.id}`;
    return this.tokenToShare ? `${link}?at=${this.tokenToShare}` : link;
  }
}
