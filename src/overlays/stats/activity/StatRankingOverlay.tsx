/*
 * Lists the participants of one stat with their values, using the server's order as the ranking.
 * The route names the activity and the stat; the page builds its own stats model from them and
 * loads the summary on opening. The stat's definition and the participants come from the stores,
 * the values from the summary.
 */
import { Observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { safeBottomSpace } from '~/common/scaling';
import { BaseOverlay } from '~/components/base';
import { LoaderPane } from '~/components/loading';
import { TONES } from '~/components/players/StatusText';
import { statName } from '~/components/sports/sportNames';
import { Colors, FlashList, OverlayHeader, scale, Text } from '~/components/ui';
import { ActivityStats } from './ActivityStats';
import { ParticipantRow } from './ParticipantRow';
import { valueText } from './statRows';
import { NoStats } from './StatsSheet';

const NUMBERED_PLACES = 3;

/** Everybody's value in one stat, over all stages and teams, in the server's order. */
export default class StatRankingOverlay extends BaseOverlay<{
  context: string;
  contextId: string;
  statKey: string;
}> {
  /**
   * Separate from the model of other pages, so their filters don't reach this one. Nothing here
   * changes the stage or team, which keeps both at "all".
   */
  private readonly stats = new ActivityStats(this.route.data.context, this.route.data.contextId);

  /**
   * The route gives the stat's key, but the summary identifies stats by ID, so this lookup links
   * the two. Undefined while the activity or its sport isn't available.
   */
  private get stat() {
    return this.stats.source?.sport?.stats.find(({ key }) => key === this.route.data.statKey);
  }

  override async init(): Promise<void> {
    await this.stats.summary.load();
  }

  override template() {
    const { stat } = this;
    const { source, summary } = this.stats;
    // The list calls renderItem outside this template's tracking, so each row gets its own
    // Observer; without it, a row wouldn't follow store changes. If the summary has no entry for
    // the stat, the list is empty and shows NoStats. Index 0 becomes place 1.
    return (
      <View style={styles.page}>
        <OverlayHeader
          title={source?.sport && stat && statName(source.sport, stat)}
          subtitle={source?.name ?? undefined}
          showBackButton
          onBack={this.close}
        />
        <LoaderPane loader={summary}>
          {(all) => (
            <FlashList
              data={all.find(({ sportStatId }) => sportStatId === stat?.id)?.participants ?? []}
              keyExtractor={({ referenceId }) => String(referenceId)}
              renderItem={({ item, index }) => (
                <Observer>{() => this.renderRow(item.referenceId, item.value, index + 1)}</Observer>
              )}
              ListEmptyComponent={<NoStats />}
              contentContainerStyle={styles.list}
            />
          )}
        </LoaderPane>
      </View>
    );
  }

  private renderRow(id: string | number, value: number, place: number) {
    // Can be undefined if the store has no such participant; the value is still shown.
    const participant = this.stats.participants.get(id);
    const openProfile = () =>
      this.stores.services.navigation.post(`/overlays/players/${participant?.referenceId}`);
    // Places 1 to 3 get a number. From the fourth on, null leaves the column empty but keeps the
    // names aligned. Equal values still get successive places.
    return (
      <ParticipantRow
        participant={participant}
        place={place <= NUMBERED_PLACES ? place : null}
        teamName={this.stats.membershipOf(id).teamName}
        onPicturePress={openProfile}
      >
        <Text size={19} weight={800} color={TONES.green}>
          {valueText(this.stat, value, (count) => `${count}x`)}
        </Text>
      </ParticipantRow>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  list: { paddingBottom: safeBottomSpace + scale(16) },
});
