import { actionBound, observable } from 'mobx';
import { Colors } from '~/common/colors';
import i18n, { sportText } from '~/common/i18n';
import { matchRoles, matchSide, type SideNumber } from '~/components/competitions/matchRoles';
import stores from '~/stores';
import type { CompetitionScore } from '~/stores/competitions';
import { askToClearLineUps, type LineUp, savedLineUp, saveLineUps } from './lineUps';

/**
 * The line-ups of all sets of a match. Only this user's choices are kept here: everything else follows the store, so
 * that confirming does not overwrite what the other captain has saved meanwhile.
 */
export class ScoreAssignPlayersModel {
  /** Unconfirmed choices, by set id. */
  private readonly choices = observable.map<string, Partial<Record<SideNumber, LineUp>>>({}, { deep: false });
  private readonly competitionId: string;
  private readonly matchId: string;

  constructor({ competitionId, matchId }: { competitionId: string; matchId: string }) {
    this.competitionId = competitionId;
    this.matchId = matchId;
  }

  private get competition() {
    return stores.states.competitions.getCompetitionById(this.competitionId);
  }

  get match() {
    return this.competition?.matches.find(({ id }) => id === this.matchId);
  }

  private get sets() {
    return this.match?.scores ?? [];
  }

  private get isOrganizer(): boolean {
    const { competition, match } = this;
    return Boolean(competition && match && matchRoles(competition, match).isOrganizer);
  }

  get canClear(): boolean {
    return this.isOrganizer && this.sets.some(({ participants }) => participants.length > 0);
  }

  canAssign(side: SideNumber): boolean {
    const { competition, match } = this;
    return this.isOrganizer || Boolean(competition && match && matchSide(competition, match, side).isCaptain);
  }

  lineUp(set: CompetitionScore, side: SideNumber): LineUp {
    return this.choices.get(set.id)?.[side] ?? savedLineUp(set, side);
  }

  onPressAssign(set: CompetitionScore, side: SideNumber): void {
    void stores.services.navigation.post(
      `/overlays/competitions/assign-scoreset-players/${this.competitionId}/${this.matchId}/${set.id}/${side}`,
      { selectedPlayers: this.lineUp(set, side) },
      this.onChangeSelectedPlayers,
    );
  }

  @actionBound onChangeSelectedPlayers(scoreId: string, side: SideNumber, ids: LineUp): void {
    this.choices.set(scoreId, { ...this.choices.get(scoreId), [side]: ids });
  }

  /** False when a set could not be saved. Its choices are kept for another try. */
  async onConfirmAssignments(): Promise<boolean> {
    const saved = await Promise.all(
      this.sets.map(async (set) => {
        const changed = this.choices.get(set.id);
        if (changed && !(await saveLineUps(set, changed))) return false;
        if (this.choices.get(set.id) === changed) this.choices.delete(set.id);
        return true;
      }),
    );
    return !saved.includes(false);
  }

  readonly onOpenSettingsActionSheet = () =>
    stores.services.app.ui.showActionSheet({
      title: i18n.s('matches:assign_players'),
      options: [
        {
          text: i18n.s('matches:clear_all_assignment'),
          textColor: Colors.RED,
          action: () =>
            askToClearLineUps(
              this.sets,
              sportText(this.competition?.sport, 'matches:clear_all_assignment_alert'),
              () => this.choices.clear(),
            ),
        },
      ],
    });
}
