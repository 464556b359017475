/*
 * Lets the user pick kudos for the players of one competition and send them together. A Loader
 * supplies the competition, and once it is there the template draws rows of players for a
 * single-player competition or a card per team for the others. Both layouts take their sections
 * from teamSections and pass on the same draft, so tiles, picker and footer share one set of
 * picks. The draft is built along with the overlay, before init asks for the competition, so it
 * gets functions that read the loader at the time of the call.
 */
import { KudoReferenceType } from 'contract';
import { SectionList, StyleSheet } from 'react-native';
import { Loader } from '~/common/loading';
import { chunk } from '~/common/utilities';
import { BaseOverlay } from '~/components/base';
import { LoaderPage } from '~/components/loading';
import { Colors, scale, Text, verticalScale } from '~/components/ui';
import type { Competition } from '~/stores/competitions';
import { CandidateTiles, COLUMNS } from './CandidateTiles';
import { teamCandidates, teamSections } from './competitionSections';
import { GiveKudosFrame } from './GiveKudosFrame';
import { excludedUserIds } from './excludedUserIds';
import { KudosDraft } from './KudosDraft';
import { KudosTeamCard } from './KudosTeamCard';

/**
 * An empty title draws nothing. teamSections gives one for a single-player competition without
 * pools, where the players need no heading.
 */
const renderTitle = ({ section }: { section: { title: string } }) =>
  section.title ? (
    <Text size={12} weight={700} uppercase color={Colors.DARKGRAY} role="heading" style={styles.title}>
      {section.title}
    </Text>
  ) : null;

export default class GiveCompetitionKudosOverlay extends BaseOverlay<{ competitionId: string }> {
  /**
   * Has to stay above the draft: field initializers run in order, and the draft copies this id as
   * it is built.
   */
  private readonly competitionId = this.route.data.competitionId;

  private readonly competition = new Loader({
    load: () => this.stores.services.competitions.competition.loadCompetitionById(this.competitionId),
    cached: () => {
      // One that was cached from a list has no rosters, and would look as if nobody had played.
      const cached = this.stores.states.competitions.getCompetitionById(this.competitionId);
      return cached?.teams.length ? cached : undefined;
    },
  });

  private readonly draft = new KudosDraft({
    referenceType: KudoReferenceType.Competition,
    referenceId: this.competitionId,
    sport: () => this.competition.value?.sport,
    numEligible: () =>
      this.competition.value?.participants.filter(
        ({ isUser, isApproved, referenceId }) =>
          isUser && isApproved && referenceId !== this.stores.states.user.userId,
      ).length ?? 0,
    onDiscard: () => void this.close(),
  });

  override async init() {
    await this.competition.load();
  }

  override template() {
    return (
      <LoaderPage loader={this.competition} context="competition" onBack={this.close}>
        {(competition) => (
          <GiveKudosFrame draft={this.draft}>
            {competition.isSinglePlayer ? this.renderPlayers(competition) : this.renderTeams(competition)}
          </GiveKudosFrame>
        )}
      </LoaderPage>
    );
  }

  /**
   * Each list item is a whole team, and KudosTeamCard works out its members.
   */
  private renderTeams(competition: Competition) {
    return (
      <SectionList
        sections={teamSections(competition).map(({ key, title, teams }) => ({ key, title, data: teams }))}
        keyExtractor={({ id }) => id}
        renderSectionHeader={renderTitle}
        renderItem={({ item }) => <KudosTeamCard competition={competition} team={item} draft={this.draft} />}
        stickySectionHeadersEnabled={false}
        style={styles.cards}
      />
    );
  }

  /**
   * Each list item is a row of tiles, so 9 candidates become rows of 4, 4 and 1. A row takes its
   * key from its first player, which relies on chunk giving no empty rows.
   */
  private renderPlayers(competition: Competition) {
    // Built once per render and used for every section.
    const excluded = excludedUserIds();
    return (
      <SectionList
        sections={teamSections(competition).map(({ key, title, teams }) => ({
          key,
          title,
          data: chunk(teamCandidates(competition, teams, excluded), COLUMNS),
        }))}
        keyExtractor={([first]) => String(first!.userId)}
        renderSectionHeader={renderTitle}
        renderItem={({ item }) => <CandidateTiles draft={this.draft} candidates={item} />}
        stickySectionHeadersEnabled={false}
      />
    );
  }
}

const styles = StyleSheet.create({
  title: { paddingHorizontal: scale(16), paddingTop: verticalScale(10), paddingBottom: verticalScale(6) },
  cards: { backgroundColor: Colors.LIGHTBLUE },
});
