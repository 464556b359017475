import { DenormalizedCompetitionScope } from 'contract';
import { RefreshControl, ScrollView, StyleSheet, View } from 'react-native';
import { Loader } from '~/common/loading';
import { BaseOverlay } from '~/components/base';
import { LoaderPage } from '~/components/loading';
import { Colors, scale, Text, verticalScale } from '~/components/ui';
import type { CompetitionTeam } from '~/stores/competitions';
import { CompetitionDetailFooterComponent } from '../../detail/footer/CompetitionDetailFooterComponent';
import { ParticipantSheets, UpsertCompetitionModal } from '../../participantSheets';
import { CompetitionTeamDetailHeaderComponent } from './CompetitionTeamDetailHeaderComponent';
import { showsFooter } from './rules';
import { TeamMatchesLink } from './TeamMatchesLink';
import { TeamPlayers } from './TeamPlayers';
import { TeamRegistration } from './TeamRegistration';

interface RouteData {
  competitionId: string;
  teamId: string;
  /** The access token of a private competition's link. */
  at?: string;
}

const SCOPES = [DenormalizedCompetitionScope.Teams, DenormalizedCompetitionScope.TeamMembers];

export default class CompetitionTeamDetailOverlay extends BaseOverlay<RouteData> {
  private readonly sheets = new ParticipantSheets({
    competition: () => this.competition,
    isTeamDetail: true,
  });

  private readonly loader = new Loader<CompetitionTeam>({
    load: async () => {
      const { competitionId, at = this.competition?.accessToken ?? undefined } = this.route.data;
      const { competition } = this.stores.services.competitions;
      return Object.assign(await competition.loadCompetitionById(competitionId, at, SCOPES), {
        model: this.team,
      });
    },
    cached: () => this.team,
  });

  private get competition() {
    return this.stores.states.competitions.getCompetitionById(this.route.data.competitionId);
  }

  private get team() {
    return this.competition?.getTeam(this.route.data.teamId);
  }

  override async onActive(): Promise<void> {
    await this.loader.load();
  }

  override template() {
    return (
      <LoaderPage loader={this.loader} context="competition" onBack={this.close}>
        {(team) => this.renderTeam(team)}
      </LoaderPage>
    );
  }

  private renderTeam(team: CompetitionTeam) {
    const { loader, sheets } = this;
    const competition = this.competition!;
    const props = { competition, team, sheets };
    return (
      <View style={styles.page}>
        <CompetitionTeamDetailHeaderComponent competition={competition} team={team} onBack={this.close} />
        <ScrollView
          contentContainerStyle={styles.content}
          refreshControl={
            <RefreshControl refreshing={loader.isRefreshing} onRefresh={() => void loader.refresh()} />
          }
        >
          <TeamRegistration {...props} />
          <View style={styles.people}>
            {team.description ? <Text type="body">{team.description}</Text> : null}
            <TeamPlayers {...props} />
          </View>
          <TeamMatchesLink competition={competition} team={team} />
        </ScrollView>
        {showsFooter(competition, team) && (
          <CompetitionDetailFooterComponent competition={competition} teamId={team.id} />
        )}
        <UpsertCompetitionModal sheets={sheets} />
      </View>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  content: { paddingBottom: verticalScale(24) },
  people: { gap: verticalScale(4), paddingHorizontal: scale(16), paddingVertical: verticalScale(12) },
});
