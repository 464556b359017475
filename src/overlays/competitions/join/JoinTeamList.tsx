import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, EmptyState, FlashList, Images, scale, Text, verticalScale } from '~/components/ui';
import type { CompetitionTeam } from '~/stores/competitions';
import { EXCLUDED, lacksClubTag } from '../detail/joining';
import { JoinCompetitionTeamCard } from './JoinCompetitionTeamCard';
import type { JoinModel } from './JoinModel';
import { joinableTeams, joinChoices } from './rules';

/** A heading or a card. */
type Row = string | CompetitionTeam;

const section = (title: string, teams: readonly CompetitionTeam[]): Row[] =>
  teams.length ? [`${title} • ${teams.length}`, ...teams] : [];

export const JoinTeamList = observer(({ model }: { model: JoinModel }) => {
  const { invited, ...teams } = joinableTeams(model.competition);
  const { teamRefusal } = joinChoices(model.competition);
  // A request can be withdrawn even when nobody else may join.
  const others = teamRefusal ? teams.requested : teams.others;
  const closed = lacksClubTag(model.competition) ? EXCLUDED : `competitions:errors.${teamRefusal}`;
  if (!invited.length && !others.length)
    return (
      <View style={[styles.ground, styles.empty]}>
        <EmptyState
          picture={Images.joinTeam()}
          title={i18n.s(teamRefusal ? closed : 'CompetitionDetailOverlay:exists_team_empty_state_title')}
          action={
            teamRefusal
              ? undefined
              : {
                  label: i18n.s('CompetitionDetailOverlay:create_a_new_team'),
                  onPress: model.replaceWithEditor,
                }
          }
        />
      </View>
    );

  const openTitle = invited.length
    ? 'CompetitionDetailOverlay:other_teams'
    : 'JoinCompetitionOverlay:join_an_existing_team';
  const othersTitle = i18n.s(teamRefusal ? 'meets:requested' : openTitle);
  const rows = [
    ...section(i18n.s('JoinCompetitionOverlay:team_invitations'), invited),
    ...section(othersTitle, others),
  ];
  return (
    <View style={styles.ground}>
      <FlashList
        data={rows}
        keyExtractor={(row) => (typeof row === 'string' ? row : row.id)}
        getItemType={(row) => typeof row}
        contentContainerStyle={styles.list}
        renderItem={({ item }) =>
          typeof item === 'string' ? (
            <Text type="section" role="heading" style={styles.heading}>
              {item}
            </Text>
          ) : (
            <JoinCompetitionTeamCard model={model} team={item} />
          )
        }
      />
    </View>
  );
});

const styles = StyleSheet.create({
  ground: { flex: 1, backgroundColor: Colors.LIGHTBLUE },
  empty: { justifyContent: 'center' },
  list: { paddingBottom: verticalScale(24) },
  heading: { paddingHorizontal: scale(16), paddingTop: verticalScale(14), paddingBottom: verticalScale(8) },
});
