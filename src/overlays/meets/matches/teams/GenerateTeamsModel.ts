/*
 * Holds what the host decides on the way to new teams. A draft per participant collects the forced
 * values, deal() feeds the drafts and the options to the generator, and the result in teams
 * switches the model into its preview. From then on changes of team and position go to the dealt
 * players, until leavePreview() throws the teams away. The assignment flattens the teams for
 * saving; the model itself sends nothing.
 */
import { MeetParticipantTag, type MeetParticipantTeam, type SportLevel } from 'contract';
import type { TeamAssignmentRecord } from 'contract';
import { actionBound, observable, observableRef } from 'mobx';
import { MEET_PARTICIPANT_TEAM_UI } from '~/common/colors';
import { toggled } from '~/common/utilities';
import type { Meet } from '~/stores/meets';
import { skillValueOf } from '../skill';
import { PlayerDraft } from './PlayerDraft';
import { type DealtPlayer, type DealtTeam, generate } from './TeamGenerator';

export const MIN_TEAMS = 2;
const MAX_TEAMS = 10;
const DEFAULT_TEAMS: MeetParticipantTeam[] = ['red_team', 'blue_team'];

/** The options for making teams, and the generated teams until they are saved. */
export class GenerateTeamsModel {
  readonly meet: Meet;
  /** Also of those who have left since. */
  private readonly allDrafts = new Map<number, PlayerDraft>();
  @observable accessor balanceSkill = true;
  @observable accessor balanceGender = true;
  @observable accessor balancePositions = false;
  /** Seconds before the start from which players see the teams; 0 shows them at once. */
  @observable accessor blindTeamsTime: number;
  /**
   * The list is replaced as a whole and must not be changed in place, since just the reference is
   * observed.
   */
  @observableRef accessor teamIds: readonly MeetParticipantTeam[];
  /** The preview. Null while the options are shown. */
  @observable accessor teams: DealtTeam[] | null = null;

  constructor(meet: Meet) {
    // Has to come first, because the drafts getter used below reads the meet.
    this.meet = meet;
    // A missing team becomes an empty list, which flatMap drops.
    const inUse = new Set(this.drafts.flatMap(({ teamId }) => teamId ?? []));
    // Teams already in use come first and are all kept; the defaults fill up to two. With nobody
    // assigned this gives red and blue, with one other team in use that team and red, and with
    // three in use exactly those three.
    this.teamIds = [...new Set([...inUse, ...DEFAULT_TEAMS])].slice(0, Math.max(MIN_TEAMS, inUse.size));
    this.blindTeamsTime = meet.blindTeams;
  }

  /** Of everybody who plays in the meet by now. */
  get drafts(): PlayerDraft[] {
    // The filter runs on each read, so people who join or leave are picked up. The draft itself is
    // created once per id and then reused; a new one each time would lose what the host has
    // forced.
    return this.meet.approvedParticipants
      .filter(({ isNoShow, tags }) => !isNoShow && !tags.includes(MeetParticipantTag.Excused))
      .map((participant) => {
        const draft = this.allDrafts.get(participant.id) ?? new PlayerDraft(participant, this.meet.sport);
        this.allDrafts.set(participant.id, draft);
        return draft;
      });
  }

  /**
   * Expects an id that the drafts getter has already met. Dealt players fulfil this, as they come
   * from there, and entries are not removed when somebody leaves.
   */
  draftOf(participantId: number): PlayerDraft {
    return this.allDrafts.get(participantId)!;
  }

  /**
   * There can be no more teams than players: 3 players allow a third team but not a fourth, and 14
   * players stop at 10.
   */
  get canAddTeam(): boolean {
    return this.teamIds.length < Math.min(MAX_TEAMS, this.drafts.length);
  }

  /**
   * Empty outside the preview. A player without a position is sent with null.
   */
  get assignment(): TeamAssignmentRecord[] {
    return (this.teams ?? []).flatMap(({ teamId, players }) =>
      players.map(({ id, position }) => ({ id, tid: teamId, pid: position })),
    );
  }

  @actionBound toggleTeam(teamId: MeetParticipantTeam): void {
    // With two teams listed, pressing either does nothing, as a removal needs more than the
    // minimum.
    const isAllowed = this.teamIds.includes(teamId) ? this.teamIds.length > MIN_TEAMS : this.canAddTeam;
    if (!isAllowed) return;
    this.teamIds = toggled(this.teamIds, teamId);
    // A player must not stay forced into a team that has been taken out.
    for (const draft of this.drafts) if (draft.teamId === teamId) draft.teamId = null;
  }

  @actionBound clear(field: 'teamId' | 'positionId'): void {
    for (const draft of this.drafts) draft[field] = null;
  }

  @actionBound deal(): void {
    // The generator's order is replaced by the fixed order of the teams in the interface.
    const order = ({ teamId }: DealtTeam) => MEET_PARTICIPANT_TEAM_UI[teamId].idx;
    this.teams = generate(
      this.drafts.map(({ input }) => input),
      this,
    ).toSorted((a, b) => order(a) - order(b));
  }

  /**
   * The drafts stay, so forced values are still there when the options come back.
   */
  @actionBound leavePreview(): void {
    this.teams = null;
  }

  /** The player's team and position in the preview, or else the forced ones. */
  placeOf(draft: PlayerDraft): Pick<PlayerDraft, 'teamId' | 'positionId'> {
    const dealt = this.findDealt(draft);
    return dealt ? { teamId: dealt.team.teamId, positionId: dealt.player.position } : draft;
  }

  /** In the preview this moves the player without forcing anything for the next generation. */
  @actionBound chooseTeam(draft: PlayerDraft, teamId: MeetParticipantTeam): void {
    // Without a preview this forces the team, and choosing the same one again lifts it. In the
    // preview the player is taken out of the old team before being added at the end of the new
    // one, so they are never in two.
    const dealt = this.findDealt(draft);
    if (!dealt) return void (draft.teamId = draft.teamId === teamId ? null : teamId);
    dealt.team.players = dealt.team.players.filter(({ id }) => id !== draft.id);
    this.teams?.find((team) => team.teamId === teamId)?.players.push(dealt.player);
  }

  @actionBound chooseLevel(draft: PlayerDraft, level: SportLevel): void {
    // Unlike a team, a level is kept on the draft even in the preview. The dealt skill value is
    // updated as well, so that the team's average follows, but not when skill is left out of the
    // balancing.
    draft.forcedLevel = level;
    const dealt = this.findDealt(draft);
    if (dealt && this.balanceSkill) dealt.player.skillValue = skillValueOf(level.key);
  }

  /** Choosing the current position again clears it. */
  @actionBound choosePosition(draft: PlayerDraft, positionId: number): void {
    // Worked out before the writes below, because placeOf reads the very values they change. If
    // position 5 is current, choosing 5 gives null and choosing 7 gives 7.
    const position = this.placeOf(draft).positionId === positionId ? null : positionId;
    const dealt = this.findDealt(draft);
    if (dealt) dealt.player.position = position;
    draft.positionId = dealt ? null : position;
  }

  /**
   * Returns the entries held in teams and not copies, so writing to them changes the preview. Null
   * without a preview, and for somebody who joined after the deal.
   */
  private findDealt({ id }: PlayerDraft): { team: DealtTeam; player: DealtPlayer } | null {
    for (const team of this.teams ?? []) {
      const player = team.players.find((each) => each.id === id);
      if (player) return { team, player };
    }
    return null;
  }
}
