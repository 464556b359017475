import { FlatList, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { AsyncAction } from '~/components/forms';
import { competitionSides } from '~/components/matches/scoring';
import { UnavailablePageSharedComponent } from '~/components/pages';
import { Button, Colors, Footer, OverlayHeader, verticalScale } from '~/components/ui';
import type { Competition } from '~/stores/competitions';
import { CompetitionOverlay } from '../lifecycle/CompetitionOverlay';
import { UpsertScoreTeams } from '../scoreSets/UpsertScoreTeams';
import { ScoreAssignPlayersModel } from './ScoreAssignPlayersModel';
import { ScoreSetPlayers } from './ScoreSetPlayers';

/** Organisers and captains choose who plays each set of a match. Nothing is saved until they confirm. */
export default class ScoreAssignPlayers extends CompetitionOverlay<{ matchId: string; team: string }> {
  private readonly model = new ScoreAssignPlayersModel(this.route.data);

  private readonly confirm = new AsyncAction(async () => {
    if (await this.model.onConfirmAssignments()) await this.close();
  });

  protected renderPage(competition: Competition) {
    const { model } = this;
    const { match } = model;
    if (!match) return <UnavailablePageSharedComponent onBack={this.close} />;
    const sides = competitionSides(competition, match);
    return (
      <View style={styles.page}>
        <OverlayHeader
          showBackButton
          shadow={false}
          title={i18n.s('matches:assign_players')}
          onBack={this.close}
          buttons={[
            model.canClear && {
              icon: 'ico-more',
              label: i18n.s('common:more'),
              action: model.onOpenSettingsActionSheet,
            },
          ]}
        />
        <View style={styles.teams}>
          <UpsertScoreTeams competition={competition} match={match} sides={sides} />
        </View>
        <FlatList
          data={match.scores}
          keyExtractor={({ id }) => id}
          renderItem={({ item }) => (
            <ScoreSetPlayers model={model} competition={competition} match={match} set={item} sides={sides} />
          )}
          contentContainerStyle={styles.sets}
        />
        <Footer>
          <Button fullWidth label={i18n.s('matches:confirm_assignments')} {...this.confirm.button()} />
        </Footer>
      </View>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  teams: { paddingBottom: verticalScale(10), borderBottomWidth: 1, borderBottomColor: Colors.LIGHTERGRAY },
  sets: { paddingBottom: verticalScale(24) },
});
