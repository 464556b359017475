/*
 * Sends changes of teams, members, participants and pools to the server, for one competition.
 * Nearly every method builds a request and a message and hands them to `send`, or to
 * `sendAndReload` when the response does not tell all that changed. Where a change would cost
 * somebody a spot or clear later scores, the method asks first and resolves to false, because
 * nothing has been accepted yet. Reserving and editing a spot can take two requests, the second of
 * which depends on the first.
 */
import {
  CompetitionParticipantReferenceType,
  CompetitionParticipantRole as Role,
  CompetitionParticipantStatus as Status,
  type CompetitionTeamIsPaid,
  CompetitionTeamStatus,
  type ExternalReferenceRecord,
} from 'contract';
import type { APIResponse } from '~/common/http';
import i18n from '~/common/i18n';
import stores from '~/stores';
import { editableCopy } from '~/stores/base';
import type {
  Competition,
  CompetitionParticipant,
  CompetitionTeam,
  CompetitionTeamMember,
} from '~/stores/competitions';
import { changedByComeback } from '~/stores/competitions/matches/followingMatches';
import { entryMessage } from '../detail/joining';
import { askToClearLaterScores, haveScores } from '../matches/laterScores';
import { personName, text } from './texts';

/**
 * Holds just the fields to change; `updateParticipant` lays them over a copy of the participant.
 */
export type ParticipantChange = Partial<
  Pick<
    CompetitionParticipant,
    'role' | 'status' | 'isAdmin' | 'isReferee' | 'isEligible' | 'isPaid' | 'notes' | 'externalReference'
  >
>;
export type MemberChange = Partial<Pick<CompetitionTeamMember, 'status' | 'isCaptain' | 'positionId'>>;

const { Confirmed, Forfeit, Pending, Withdrawn } = CompetitionTeamStatus;
const services = () => stores.services.competitions;
const removed = (item: string) => i18n.s('common:removed_item', { item });

/**
 * Both statuses count: Forfeit to Confirmed and Withdrawn to Confirmed get different messages, and
 * Pending to Confirmed gets none.
 */
function statusMessage(
  competition: Competition,
  from: CompetitionTeamStatus,
  to: CompetitionTeamStatus,
): string | undefined {
  if (to === Withdrawn) return i18n.s('CompetitionTeamDetailOverlay:withdrawn');
  if (to === Forfeit) return i18n.s('CompetitionTeamDetailOverlay:forfeited');
  if (from === Forfeit && to === Confirmed) return i18n.s('CompetitionTeamDetailOverlay:unforfeited');
  if (from !== Withdrawn) return undefined;
  // A withdrawn team that returns as pending is told the same as a new entry, since it has to wait
  // again.
  return to === Pending
    ? entryMessage(competition)
    : i18n.s('CompetitionDetailFooterComponent:team_reactivated');
}

/**
 * The changes to a competition's people and teams. Each resolves to whether the server accepted it, and only then
 * shows its message; the services report failures.
 */
export class RosterActions {
  private readonly competition: Competition;
  /**
   * Gets the response of a refused request. `ParticipantSheets` uses it to show the error inside
   * the open sheet.
   */
  private readonly onFailure?: (response: APIResponse) => void;

  constructor(competition: Competition, onFailure?: (response: APIResponse) => void) {
    this.competition = competition;
    this.onFailure = onFailure;
  }

  private get id() {
    return this.competition.id;
  }

  /**
   * A refused request resolves to false, while a promise that rejects is passed on as a rejection.
   * Callers therefore need to handle both.
   */
  private async send(request: Promise<APIResponse>, message?: string): Promise<boolean> {
    const response = await request;
    if (!response.isSuccess) this.onFailure?.(response);
    else if (message) stores.services.app.ui.indicate(message);
    return response.isSuccess;
  }

  /** For changes whose side effects (roles, captaincy, teams of one, seeds) are not in the response. */
  private sendAndReload(request: Promise<APIResponse>, message?: string): Promise<boolean> {
    // The reload comes before the message and before the result, so a caller that gets true finds
    // the competition reloaded. A refused request skips it. The response passed on is that of the
    // change, not of the reload.
    const reloaded = request.then(async (response) => {
      if (response.isSuccess) await services().competition.loadCompetitionById(this.id);
      return response;
    });
    return this.send(reloaded, message);
  }

  /**
   * Saves at once unless an organizer brings a forfeited team back after the start and matches
   * affected by that have scores.
   */
  async setTeamStatus(team: CompetitionTeam, status: CompetitionTeamStatus): Promise<boolean> {
    const { competition } = this;
    // Worked out before the request, while `team.status` is still the old status.
    const message = statusMessage(competition, team.status, status);
    const save = () =>
      this.send(services().team.updateCompetitionTeam(team.id, this.id, undefined, status), message);
    const isComeback = competition.hasStarted && team.status === Forfeit && status === Confirmed;
    if (!isComeback || !competition.isUserAdmin || !haveScores(changedByComeback(competition, team)))
      return save();
    askToClearLaterScores(i18n.s('CompetitionTeamDetailOverlay:unforfeit'), save);
    // The question has taken over `save`, so the caller learns only that nothing is saved so far.
    // `ParticipantSheets.submit` then leaves its sheet open.
    return false;
  }

  setTeamPaid(team: CompetitionTeam, mark: CompetitionTeamIsPaid): Promise<boolean> {
    return this.send(services().team.updateCompetitionTeam(team.id, this.id, undefined, undefined, mark));
  }

  /**
   * The arguments are positional, hence the row of undefined before the pool. A null pool is
   * passed on as null.
   */
  setTeamPool({ id }: CompetitionTeam, pool: string | null): Promise<boolean> {
    return this.send(
      services().team.updateCompetitionTeam(id, this.id, undefined, undefined, undefined, undefined, pool),
    );
  }

  deleteTeam(team: CompetitionTeam): Promise<boolean> {
    const message = removed(team.name ?? i18n.s('teams:team'));
    return this.send(services().team.deleteCompetitionTeam(this.id, team.id), message);
  }

  /**
   * Needs a signed-in user, as the `!` asserts.
   */
  joinTeam(team: CompetitionTeam): Promise<boolean> {
    return this.addUserToTeam(stores.states.user.userId!, team, i18n.s('meets:joined'));
  }

  /**
   * Names the person by user id, where `addMember` names an existing participant of the
   * competition. The member is approved straight away, without a request or an invitation.
   */
  addUserToTeam(userId: number, team: CompetitionTeam, message?: string): Promise<boolean> {
    const member = { player_id: userId, status: Status.Approved };
    return this.sendAndReload(services().teamMember.addTeamMembers(this.id, team.id, [member]), message);
  }

  assignToTeam(participant: CompetitionParticipant, team: CompetitionTeam): Promise<boolean> {
    const message = text('assigned_to_team', { teamName: team.name ?? '' });
    return this.addMember(participant.id, team, Status.Approved, message);
  }

  inviteToTeam(participant: CompetitionParticipant, team: CompetitionTeam): Promise<boolean> {
    return this.addMember(participant.id, team, Status.Invited, i18n.s('meets:invited'));
  }

  /**
   * Whether the person is in the team at once or has to accept first depends on `status` alone:
   * `assignToTeam` passes Approved and `inviteToTeam` passes Invited.
   */
  private addMember(participantId: string, team: CompetitionTeam, status: Status, message?: string) {
    const member = { competition_participant_id: participantId, status };
    return this.send(services().teamMember.addTeamMembers(this.id, team.id, [member]), message);
  }

  /**
   * Sends an edited copy of the member, so the change is not written to `member` here. If the
   * approval would push somebody out, the saving waits for a confirmation.
   */
  async updateMember(
    member: CompetitionTeamMember,
    change: MemberChange,
    message?: string,
  ): Promise<boolean> {
    const copy = Object.assign(editableCopy(member), change);
    const save = () =>
      this.sendAndReload(services().teamMember.updateTeamMember(this.id, member.teamId, copy), message);
    // Only an approval can cost another player their spot; any other change is saved directly.
    const replaced = change.status === Status.Approved && this.replacedBy(member);
    if (!replaced) return save();
    const [name, other] = [member.participant!, replaced].map(personName) as [string, string];
    const title = text('approve.takes_spot', { name, other });
    stores.services.app.ui.confirm({ title, yes: i18n.s('common:approve'), onConfirm: save });
    // The result of a later `save` does not reach the caller, who has already been told false.
    return false;
  }

  /** The player without the app who loses their spot to somebody else. Organizers go over the team size instead. */
  replacedBy({ participant, teamId }: CompetitionTeamMember): CompetitionParticipant | undefined {
    // Nobody is replaced when an organizer acts, when the viewer's own membership is at stake, or
    // while the team has room. With a maximum of 6, five approved players give undefined, and with
    // six the first one without the app is returned.
    const { competition } = this;
    if (competition.isUserAdmin || participant === competition.userParticipant) return undefined;
    const players = competition.getApprovedMembers(teamId);
    if (players.length < competition.participantMaxSize) return undefined;
    // The strict comparison skips members whose participant is unknown. If all six use the app,
    // nobody is found and the request goes out without a question.
    return players.find((each) => each.participant?.isUser === false)?.participant;
  }

  /** Takes a player out of the team, refuses a request or cancels an invitation. */
  deleteMember(member: CompetitionTeamMember, { quiet = false } = {}): Promise<boolean> {
    // `quiet` leaves out the message but not the reload. There is also no message when the
    // participant is unknown.
    const { teamId, competitionParticipantId, participant } = member;
    return this.sendAndReload(
      services().teamMember.deleteTeamMember(this.id, teamId, competitionParticipantId),
      quiet ? undefined : participant && removed(personName(participant)),
    );
  }

  updateParticipant(
    participant: CompetitionParticipant,
    change: ParticipantChange,
    message?: string,
  ): Promise<boolean> {
    const copy = Object.assign(editableCopy(participant), change);
    // Compares the edited copy with the untouched participant, so this has to come before the
    // request. A new role or a declined status can affect teams and needs the reload; a mere
    // `isPaid` change does not.
    const leavesTeam = copy.role !== participant.role || copy.status === Status.Declined;
    const request = services().participant.onUpdateParticipant(this.id, copy);
    return leavesTeam ? this.sendAndReload(request, message) : this.send(request, message);
  }

  deleteParticipant(participant: CompetitionParticipant): Promise<boolean> {
    const message = removed(personName(participant));
    return this.sendAndReload(services().participant.deleteParticipant(this.id, participant.id), message);
  }

  /** In a single-player competition the spot gets a team of its own; otherwise it joins the given one. */
  async reserveSpot(
    about: ExternalReferenceRecord | null,
    team?: CompetitionTeam | null,
    draft?: object,
  ): Promise<boolean> {
    // Works in two steps: first the participant is added, then placed in a team. Outside
    // single-player competitions a missing team ends it before any request.
    const { isSinglePlayer } = this.competition;
    if (!isSinglePlayer && !team) return false;
    const { participant, team: teams } = services();
    const { Reserved } = CompetitionParticipantReferenceType;
    const { Approved } = Status;
    // `as const` makes this a tuple, which TypeScript needs in order to spread it into positional
    // parameters.
    const spot = [Reserved, null, Approved, Role.Player, about, null, draft] as const;
    const adding = participant.addParticipant(this.id, ...spot);
    if (!(await this.send(adding))) return false;

    // Awaiting the same promise again gives the same response and sends nothing new. Its body
    // holds the id that the second step needs.
    const { id } = (await adding).body as { id: string };
    const message = i18n.s('MeetDetailParticipantsComponent:reserved_spot');
    const first = { competitionParticipantId: id, status: Approved };
    // The message goes with this second request, so it appears only once the spot is really in a
    // team.
    const isPlaced = isSinglePlayer
      ? await this.send(teams.createCompetitionTeam(this.id, about?.name, null, [first]), message)
      : await this.addMember(id, team!, Approved, message);
    // No list shows a spot without a team, so nobody could delete it later.
    if (!isPlaced) await participant.deleteParticipant(this.id, id);
    // Stays false after the clean-up, whatever came of the deletion.
    return isPlaced;
  }

  /** A team of one carries the name of its spot. */
  async editSpot(spot: CompetitionParticipant, about: ExternalReferenceRecord | null): Promise<boolean> {
    // The participant is saved first, and its refusal leaves the team's name alone.
    if (!(await this.updateParticipant(spot, { externalReference: about }))) return false;
    const { isSinglePlayer, participantTeamMemberMap } = this.competition;
    const teamId = isSinglePlayer && participantTeamMemberMap.get(spot.id)?.teamId;
    // Without a team of one there is nothing to rename, and the accepted first request is enough
    // for true.
    return !teamId || this.send(services().team.updateCompetitionTeam(teamId, this.id, about?.name ?? ''));
  }

  /**
   * Passes the spot's participant id and the id of the user who takes it over.
   */
  swapSpot(spot: CompetitionParticipant, userId: number): Promise<boolean> {
    return this.sendAndReload(services().participant.swapParticipant(this.id, spot.id, userId));
  }

  /**
   * Sends a copy of the whole competition with this one setting reversed, so the value on screen
   * does not change before the server answers.
   */
  toggleSetting(setting: 'showGroups' | 'showSeeds' | 'autoApproveSpectators'): Promise<boolean> {
    const { competition } = this;
    const copy = Object.assign(editableCopy(competition), { [setting]: !competition[setting] });
    return this.send(services().competition.saveCompetition(copy));
  }

  toggleHideRoster(): Promise<boolean> {
    return this.send(
      services().competition.updateCompetitionHideRoster(this.id, !this.competition.hideRoster),
    );
  }

  /**
   * Reloads because the response does not contain the new seeds.
   */
  randomizeSeeds(): Promise<boolean> {
    return this.sendAndReload(services().team.onCompetitionRandomizeSeeds(this.id), text('randomized'));
  }

  /**
   * Expects the finished draw, keyed by team id, for example team "7" in pool "B"; nothing is
   * shuffled here.
   */
  savePools(poolByTeamId: Record<string, string>): Promise<boolean> {
    return this.send(services().team.saveGroups(this.id, poolByTeamId), text('randomized'));
  }

  resetPools(): Promise<boolean> {
    return this.send(services().team.resetGroups(this.id));
  }
}
