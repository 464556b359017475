/*
 * Draws one team in the join list with the single action that is open to the user. teamCardView
 * works out the action, the faces and the vacancy from the competition and the team, and the
 * buttons call the JoinModel. The model also holds the busy state, so a card shows it correctly
 * even after the list has reused it for another team.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Button, Colors, IconButton, scale, Text, verticalScale } from '~/components/ui';
import type { CompetitionTeam } from '~/stores/competitions';
import { TeamCardFrame } from '../participants/cards/TeamCardFrame';
import { openTeamDetail, type Vacancy } from '../participants/teamRoster';
import type { JoinModel } from './JoinModel';
import { type CardAction, isInvitation, ownMembership, teamCardView } from './rules';

interface Props {
  model: JoinModel;
  team: CompetitionTeam;
}

/**
 * A team that is short of players gets the wording for needing more, any other the wording for
 * open places. The same number fills both.
 */
const vacancyText = ({ isShort, num }: Vacancy) =>
  i18n.s(
    isShort
      ? 'CompetitionDetailParticipantsComponent:need_more'
      : 'CompetitionDetailParticipantsComponent:open_more',
    { num },
  );

export const JoinCompetitionTeamCard = observer(({ model, team }: Props) => {
  const { competition } = model;
  const { action, faces, vacancy } = teamCardView(competition, team);
  // The roster is hidden only if the competition hides rosters and this is not the user's own
  // team. That test compares objects, so userTeam has to be the same instance as the team in the
  // list. An invitation adds the menu button beside the main action.
  return (
    <TeamCardFrame
      team={team}
      faces={faces}
      openPlaces={vacancy?.num}
      note={vacancy && vacancyText(vacancy)}
      isHideRoster={competition.isHideRoster && competition.userTeam !== team}
      onPress={() => openTeamDetail(competition.id, team.id)}
      style={[styles.card, { backgroundColor: team.statusColor }]}
    >
      <View style={styles.controls}>
        <Action model={model} team={team} action={action} />
        {isInvitation(ownMembership(competition, team)) && (
          <IconButton
            icon="ico-more"
            label={`${i18n.s('common:more')}: ${team.name}`}
            onPress={() => model.openMenu(team)}
            style={styles.more}
          />
        )}
      </View>
    </TeamCardFrame>
  );
});

const Action = observer(({ model, team, action }: Props & { action: CardAction }) => {
  // These two outcomes leave nothing to press, so they are plain text. Returning here also narrows
  // the action to the three that have an entry in the table below.
  if (action === 'full' || action === 'declined')
    return (
      <Text size={12} weight={700} color={Colors.DARKRED}>
        {i18n.s(action === 'full' ? 'common:full' : 'JoinCompetitionOverlay:declined')}
      </Text>
    );
  const { isUserAdmin } = model.competition;
  // An admin reads "join" where others read "request", in step with requestToJoin, which approves
  // an admin at once. A pending request turns the same button into its own cancellation.
  const { text, run } = {
    join: { text: isUserAdmin ? 'common:join' : 'common:request_join', run: () => model.requestToJoin(team) },
    accept: { text: 'common:accept', run: () => model.accept(team) },
    requested: { text: 'common:cancel_request', run: () => model.cancelRequest(team) },
  }[action];
  // The visible label is short and repeats from card to card, so the accessible one adds the
  // team's name, as in "Cancel request: Team 1".
  return (
    <Button
      size="xs"
      type={action === 'requested' ? 'gray' : 'blue-stroke'}
      label={i18n.s(text)}
      aria-label={`${i18n.s(text)}: ${team.name}`}
      isBusy={model.busyTeamIds.has(team.id)}
      onPress={run}
    />
  );
});

const styles = StyleSheet.create({
  card: { marginHorizontal: scale(12), marginBottom: verticalScale(10) },
  controls: { flexDirection: 'row', alignItems: 'center' },
  more: { marginRight: scale(-8) },
});
