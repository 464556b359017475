import { actionBound, computed, observableRef } from 'mobx';
import { toggled } from '~/common/utilities';
import { matchSide, type SideNumber } from '~/components/competitions/matchRoles';
import stores from '~/stores';
import { type LineUp, savedLineUp } from './lineUps';

export interface AssignScoresetPlayersRoute {
  competitionId: string;
  matchId: string;
  scoreId: string;
  team: string;
  /** The caller's unsaved choice. Without it, the choice starts from the saved set. */
  selectedPlayers?: LineUp;
  /** The sheet saves the choice itself, instead of passing it to the callback. */
  shouldSave?: boolean;
}

/** The choice of one team's players for one set. */
export class AssignScoresetPlayersModel {
  readonly teamNumber: SideNumber;
  private readonly route: AssignScoresetPlayersRoute;
  @observableRef private accessor chosen: LineUp | undefined;

  constructor(route: AssignScoresetPlayersRoute) {
    this.route = route;
    this.teamNumber = Number(route.team) === 2 ? 2 : 1;
    this.chosen = route.selectedPlayers;
  }

  @computed get match() {
    const { competitionId, matchId } = this.route;
    return stores.states.competitions
      .getCompetitionById(competitionId)
      ?.matches.find(({ id }) => id === matchId);
  }

  get score() {
    return this.match?.scores.find(({ id }) => id === this.route.scoreId);
  }

  /** The team, with its approved members, the available ones first. */
  @computed get side() {
    const { match } = this;
    return match?.reference && matchSide(match.reference, match, this.teamNumber);
  }

  get selectedPlayers(): LineUp {
    return this.chosen ?? (this.score ? savedLineUp(this.score, this.teamNumber) : []);
  }

  @actionBound onSelectPlayer(id: string): void {
    const ids = this.selectedPlayers;
    this.chosen = toggled(ids, id);
  }

  @actionBound onClearAssignment(): void {
    this.chosen = [];
  }
}
