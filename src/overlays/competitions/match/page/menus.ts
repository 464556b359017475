/*
 * Builds the two action sheets of a match: one for the match as a whole and one for a single side.
 * Each builder fills a record with the options its menu can have, asks the controls module which
 * keys apply now, and maps those keys to options in the order received. Whether an entry appears
 * is therefore decided there, while its text, icon and action are decided here.
 */
import { Colors } from '~/common/colors';
import i18n, { sportText } from '~/common/i18n';
import { matchSide, type SideNumber } from '~/components/competitions/matchRoles';
import stores from '~/stores';
import type { ActionSheetOption } from '~/stores/app';
import { askToClearLineUps } from '../../lineUp/lineUps';
import type { MatchProps } from '../../matches/card/sides';
import type { MatchViewProps } from '../CompetitionMatchDetailModel';
import { post } from '../links';
import { pairingText } from '../sideName';
import { type MatchMenuEntry, matchMenuEntries, type TeamMenuEntry, teamMenuEntries } from './controls';
import { askToClearScores, remove, setForfeit } from './matchActions';

const show = (props: MatchProps, options: ActionSheetOption[]) =>
  stores.services.app.ui.showActionSheet({ title: pairingText(props), options });

export function showMatchMenu(props: MatchProps, close: () => unknown): void {
  const { competition, match } = props;
  // The Record type makes the compiler demand an option for each MatchMenuEntry, so a key added to
  // that type cannot reach the lookup below without an option.
  const options: Record<MatchMenuEntry, ActionSheetOption> = {
    share: {
      icon: 'ico-share',
      text: i18n.s('MatchShareImageOverlay:share_match'),
      action: () => post(`/overlays/matches/match-share-image/${match.id}`),
    },
    sets: {
      icon: 'ico-settings',
      text: sportText(competition.sport, 'matches:manage_scoresets'),
      showArrow: true,
      action: () => post(`/overlays/competitions/manage-score-sets/${competition.id}/${match.id}`),
    },
    clearScores: {
      icon: 'ico-reset',
      text: i18n.s('matches:clear_scores_and_stats'),
      textColor: Colors.RED,
      action: () => askToClearScores(props),
    },
    clearLineUps: {
      icon: 'ico-people',
      text: i18n.s('matches:clear_all_assignment'),
      textColor: Colors.RED,
      action: () =>
        askToClearLineUps(match.scores, sportText(competition.sport, 'matches:clear_all_assignment_alert')),
    },
    edit: {
      icon: 'ico-pen',
      text: i18n.s('matches:edit_match'),
      action: () => post(`/overlays/competitions/${competition.id}/edit-match/${match.id}`),
    },
    remove: {
      icon: 'ico-trash',
      text: i18n.s('matches:remove_match'),
      textColor: Colors.RED,
      // `close` is handed on here and nowhere else in this menu. `void` drops the promise, so the
      // action returns nothing to the sheet.
      action: () => void remove(props, close),
    },
  };
  // The order of the record above has no effect on the sheet: the order comes from the array of
  // keys.
  show(
    props,
    matchMenuEntries(props).map((entry) => options[entry]),
  );
}

export function showTeamMenu(props: MatchViewProps, side: SideNumber): void {
  const { model, competition, match } = props;
  const options: Record<TeamMenuEntry, ActionSheetOption> = {
    availability: {
      icon: 'ico-calendar',
      text: i18n.s('matches:set_availability'),
      // The side number is turned into its participant when the entry is pressed, not when the
      // sheet is built.
      action: () => model.availability.open(match, matchSide(competition, match, side).participant),
    },
    forfeit: {
      icon: 'ico-flag',
      text: i18n.s('matches:forfeit_match'),
      textColor: Colors.RED,
      description: i18n.s(
        competition.isSinglePlayer
          ? 'matches:forfeit_match_player_description'
          : 'matches:forfeit_match_description',
      ),
      // Forfeiting and undoing it share one function and differ only in the flag.
      action: () => void setForfeit(props, side, true),
    },
    unforfeit: {
      icon: 'ico-reset',
      text: i18n.s('matches:unforfeit_match'),
      action: () => void setForfeit(props, side, false),
    },
  };
  show(
    props,
    teamMenuEntries(props, side).map((entry) => options[entry]),
  );
}
