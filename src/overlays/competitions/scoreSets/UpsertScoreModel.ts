/*
 * Holds the state of the screen on which one set is scored, on top of the live scoring it
 * inherits. The route ids go to the base class, whose score and sides come back through the
 * getters here: set narrows the score, players narrows the sides, and the selected player and the
 * choice of the swiper are derived from players. Nothing is copied on the way, so a change in the
 * stores reaches the views by itself.
 */
import { actionBound, computed, observable } from 'mobx';
import { isSideHidden, matchSide, type SideNumber } from '~/components/competitions/matchRoles';
import {
  competitionPlayer,
  LiveScore,
  type ScoringPlayer,
  type ScoringSide,
  type ScoringSides,
} from '~/components/matches/scoring';
import stores from '~/stores';
import { CompetitionScore } from '~/stores/competitions';
import { lineUpOf } from '../lineUp/lineUps';

export interface UpsertScoreRoute {
  competitionId: string;
  matchId: string;
  scoreId: string;
}

/** One set of a competition match in the editor. Adds line-ups and the player panel to live scoring. */
export class UpsertScoreModel extends LiveScore {
  /** Kept while the panel slides away. */
  @observable private accessor participantSelectedId: ScoringPlayer['id'] | null = null;
  @observable accessor isPlayerModalOpen = false;

  constructor({ competitionId, matchId, scoreId }: UpsertScoreRoute) {
    super({ context: 'competition', contextId: competitionId, matchId, scoreId });
  }

  @computed get set(): CompetitionScore | undefined {
    // Any other kind of score, or none yet, gives undefined, and the members that need a set then
    // do nothing or fall back.
    return this.score instanceof CompetitionScore ? this.score : undefined;
  }

  get hasStats(): boolean {
    return Boolean(this.sport?.stats.length);
  }

  /** Left and right. In a racquet sport those assigned to this set, otherwise all members. */
  @computed get players(): ScoringSides | undefined {
    const { competition, set, sides } = this;
    const match = set?.match;
    // Falls back to the full sides while the competition or the match is absent, so the result is
    // undefined only if the sides are.
    if (!competition?.isRacquetSport || !match || !sides) return sides;
    const withLineUp = (side: ScoringSide): ScoringSide => {
      // Decided for each side on its own, so one line-up can be hidden while the other shows
      // names.
      const isHidden = isSideHidden(competition, matchSide(competition, match, side.number));
      const lineUp = lineUpOf(competition, set, side.number);
      return {
        ...side,
        players: lineUp.map((each) => competitionPlayer(competition, match, each, isHidden)),
      };
    };
    // Keeps the order of the sides. The line-up is looked up by side number, not by position, so
    // it stays with its team after a swap.
    return [withLineUp(sides[0]), withLineUp(sides[1])];
  }

  get selectedParticipant(): ScoringPlayer | undefined {
    // Looked up by id at each read, so the panel gets the current player. A null id or a player
    // who has left the line-up gives undefined.
    return this.players
      ?.flatMap(({ players }) => players)
      .find(({ id }) => id === this.participantSelectedId);
  }

  /** With nobody to pick, the rosters stay, since they have the links to assign players. */
  get showTeamSwiper(): boolean {
    const hasPlayers = this.players?.some(({ players }) => players.length > 0) ?? false;
    return this.hasStatPicker && this.statActive !== null && hasPlayers;
  }

  canAssign(side: SideNumber): boolean {
    const { competition, set } = this;
    if (!competition || !set?.match) return false;
    // An organiser may assign both sides, a captain only the side that matchSide says they lead.
    return this.isOrganizer || matchSide(competition, set.match, side).isCaptain;
  }

  onAssign(side: SideNumber): void {
    const { competitionId, set } = this;
    if (!competitionId || !set) return;
    void stores.services.navigation.post(
      `/overlays/competitions/assign-scoreset-players/${competitionId}/${set.matchId}/${set.id}/${side}`,
      { shouldSave: true },
    );
  }

  @actionBound onSwapTeam(): void {
    if (this.set) this.set.isSwapTeam = !this.set.isSwapTeam;
  }

  @actionBound onOpenPlayerModal(participantId: ScoringPlayer['id']): void {
    this.participantSelectedId = participantId;
    this.isPlayerModalOpen = true;
  }

  @actionBound onClosePlayerModal(): void {
    this.isPlayerModalOpen = false;
  }
}
