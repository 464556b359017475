import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { Loader } from '~/common/loading';
import { scale, verticalScale } from '~/common/scaling';
import { BaseComponent } from '~/components/base';
import { RowGroup } from '~/components/forms';
import { StatLineList } from '~/components/sports/StatLineList';
import type { OnVisit } from '~/components/tabs';
import { SvgIcon, Text, Touchable } from '~/components/ui';

type Source = { sourceType: 'meet'; sourceId: number } | { sourceType: 'competition'; sourceId: string };
type Props = Source & { onVisit: OnVisit };

const LINKS = [
  ['stats:stats.by_categories', 'by-categories'],
  ['stats:stats.by_players', 'by-players'],
  ['stats:stats.rankings', 'by-rankings'],
] as const;

/** The user's own stats in a meet or competition, and links to everybody's. */
export class StatsSummary extends BaseComponent<Props> {
  private readonly summaries = new Loader({
    load: () => {
      const { sourceType, sourceId } = this.props;
      const query = sourceType === 'meet' ? { meetId: sourceId } : { competitionId: sourceId };
      return this.stores.services.competitions.stat.loadStatsSummary(query);
    },
  });

  private stop?: () => void;

  override async init(): Promise<void> {
    this.stop = this.props.onVisit(this.summaries.load);
  }

  override async destroy(): Promise<void> {
    this.stop?.();
  }

  private get statLine() {
    const { sourceType, sourceId } = this.props;
    const { meets, competitions } = this.stores.states;
    const source =
      sourceType === 'meet' ? meets.getByMeetId(sourceId) : competitions.getCompetitionById(sourceId);
    const own = source?.userParticipant;
    if (!own) return [];
    return (this.summaries.value ?? []).flatMap(({ sportStatId, participants }) => {
      const count = participants.find(({ referenceId }) => String(referenceId) === String(own.id))?.value;
      return count ? [{ sportStatId, count }] : [];
    });
  }

  override template({ sourceType, sourceId }: Props) {
    const { statLine } = this;
    const { navigation } = this.stores.services;
    return (
      <View style={styles.summary}>
        {statLine.length > 0 && (
          <View style={styles.own}>
            <Text size={12} weight={700} uppercase color={Colors.DARKGRAY}>
              {i18n.s('stats:my_stats')}
            </Text>
            <StatLineList stats={statLine} />
          </View>
        )}
        <RowGroup>
          {LINKS.map(([text, page]) => (
            <Touchable
              key={page}
              style={styles.link}
              onPress={() => navigation.post(`/overlays/stats/${page}/${sourceType}/${sourceId}`)}
            >
              <Text type="item" style={styles.label}>
                {i18n.s(text)}
              </Text>
              <SvgIcon name="ico-arrow-right" size={14} color={Colors.GRAY} />
            </Touchable>
          ))}
        </RowGroup>
      </View>
    );
  }
}

const styles = StyleSheet.create({
  summary: { gap: verticalScale(12), paddingHorizontal: scale(12) },
  own: { gap: verticalScale(8), paddingHorizontal: scale(4) },
  link: { flexDirection: 'row', alignItems: 'center', minHeight: scale(52), paddingHorizontal: scale(14) },
  label: { flex: 1 },
});
