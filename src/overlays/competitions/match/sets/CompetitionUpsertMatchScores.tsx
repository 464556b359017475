/*
 * Lists the sets of a match for users who may update its score, and decides what a press on each
 * one does. Depending on the competition's status, a press opens the score editor, opens a menu
 * for preparing the set, or does nothing. The same status, with the state of the match and the
 * set, decides whether a hint to enter the score appears.
 */
import { CompetitionMatchStatus, CompetitionStatus } from 'contract';
import { observer } from 'mobx-react-lite';
import { View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n, { sportText } from '~/common/i18n';
import { matchRoles, matchSides } from '~/components/competitions/matchRoles';
import stores from '~/stores';
import type { ActionSheetOption } from '~/stores/app';
import type { CompetitionScore } from '~/stores/competitions';
import { hasLineUps, openLineUps } from '../../lineUp/lineUps';
import { hasScore, type MatchProps } from '../../matches/card/sides';
import { askToRemoveSet, promptSetName, setName, setsInOrder } from '../../scoreSets/sets';
import type { MatchViewProps } from '../CompetitionMatchDetailModel';
import { post } from '../links';
import { canUpdateScore } from '../page/controls';
import { ScoreItem } from './ScoreItem';

/**
 * Offers renaming and removal, with removal last and in red.
 */
function showSetMenu({ competition, match }: MatchProps, set: CompetitionScore): void {
  const options: ActionSheetOption[] = [
    {
      icon: 'ico-pen',
      text: sportText(competition.sport, 'matches:edit_set_name'),
      action: () => promptSetName(set),
    },
    {
      icon: 'ico-trash',
      text: sportText(competition.sport, 'matches:remove_set'),
      textColor: Colors.RED,
      action: () => askToRemoveSet(set),
    },
  ];
  // `unshift` puts the line-up entry first, so the order becomes assign, rename, remove.
  // Competitions without line-ups get just the last two.
  if (hasLineUps(competition))
    options.unshift({
      icon: 'ico-people',
      text: i18n.s('matches:assign_players'),
      action: () => openLineUps(match),
    });
  stores.services.app.ui.showActionSheet({ title: setName(set), options });
}

/** Before the start there is nothing to score: organisers prepare the set instead. */
function setOpener(props: MatchProps, set: CompetitionScore) {
  const { competition, match } = props;
  // After the end the rows can still be read but not pressed.
  if (competition.status === CompetitionStatus.Ended) return undefined;
  // A status other than Ended or Open leads to the score editor. The role is not checked again
  // here, because the list is rendered only if `canUpdateScore` allows it.
  if (competition.status !== CompetitionStatus.Open)
    return () => post(`/overlays/matches/upsert-competition-score/${competition.id}/${match.id}/${set.id}`);
  // While the competition is Open only organisers get a handler; for others the row stays inert.
  return matchRoles(competition, match).isOrganizer ? () => showSetMenu(props, set) : undefined;
}

/** Without points a set is two dashes, so organisers are told that this is where the score goes. */
const isWaitingForScore = ({ competition, match }: MatchProps, set: CompetitionScore) =>
  competition.status === CompetitionStatus.Started &&
  match.status !== CompetitionMatchStatus.Completed &&
  !match.isRemoved &&
  !hasScore(set) &&
  matchRoles(competition, match).isOrganizer;

export const CompetitionUpsertMatchScores = observer((props: MatchViewProps) => {
  const { model, competition, match } = props;
  // A set needs two known teams to be scored, so a match still waiting for an opponent shows no
  // sets at all.
  if (!match.team1Id || !match.team2Id || !canUpdateScore(props)) return null;
  // The sides follow the swap setting of the model, so the columns here stand in the order chosen
  // for the page.
  const sides = matchSides(competition, match, model.isSwapTeam);
  return (
    <View>
      {setsInOrder(match).map((set) => (
        <ScoreItem
          key={set.id}
          competition={competition}
          set={set}
          sides={sides}
          hint={isWaitingForScore(props, set) ? i18n.s('matches:input_score') : undefined}
          onPress={setOpener(props, set)}
        />
      ))}
    </View>
  );
});
