/*
 * Heads a match summary with a name that can be tapped and up to four facts in two rows: date and
 * stage, then place and court. It keeps no state and leaves the tap to its caller.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { formatPast, getMoment } from '~/common/time';
import { courtLabel } from '~/components/sports/courtLabel';
import { Colors, type IconName, scale, SvgIcon, Text, Touchable, verticalScale } from '~/components/ui';
import type { MatchSummary } from '~/stores/statistics';

/**
 * Without a text the outer View is still rendered, so that space-between keeps the other fact on
 * its own side of the row.
 */
const Fact = ({ icon, text }: { icon: IconName; text?: string | null }) => (
  <View style={styles.fact}>
    {text ? (
      <>
        <SvgIcon name={icon} size={13} color={Colors.BLUE} />
        <Text size={12} numberOfLines={1} style={styles.shrink}>
          {text}
        </Text>
      </>
    ) : null}
  </View>
);

/** Where and when the match was played. A tap on the name opens the meet or competition. */
export const SummaryHeading = observer(
  ({ summary, onPress }: { summary: MatchSummary; onPress: () => void }) => {
    const { group, sport, stageRound, round, sublocationIdx, sublocationLabel, locationName } = summary;
    // The summary holds seconds while getMoment is given milliseconds: 1,700,000,000 becomes
    // 1,700,000,000,000.
    const date = formatPast(
      getMoment(summary.datetime * 1000, summary.community?.timezone),
      'short_date_time',
    );
    // Needs both values, and a round of 0 counts as missing.
    const stage = stageRound && round ? i18n.s(`matches:stage_round.${stageRound}`, { round }) : null;
    // A label wins over the index. The index is compared with null because 0 is a usable index
    // that a plain truth check would drop.
    const court =
      sublocationLabel || (sport && sublocationIdx !== null ? courtLabel(sport, sublocationIdx) : null);
    return (
      <View style={styles.heading}>
        <Touchable onPress={onPress}>
          {group?.name ? (
            <Text size={11} weight={700} align="center" color={Colors.DARKGRAY}>
              {group.name.toUpperCase()}
            </Text>
          ) : null}
          <Text size={20} weight={800} align="center" numberOfLines={2}>
            {summary.contextName}
          </Text>
        </Touchable>
        <View style={styles.line}>
          <Fact icon="ico-calendar" text={date} />
          <Fact icon="ico-round-robin" text={stage} />
        </View>
        {locationName || court ? (
          <View style={styles.line}>
            <Fact icon="ico-map-pin" text={locationName} />
            <Fact icon="ico-court" text={court} />
          </View>
        ) : null}
      </View>
    );
  },
);

/**
 * Both fact and shrink may shrink, so a long place name is cut to one line and does not push the
 * court out.
 */
const styles = StyleSheet.create({
  heading: { gap: verticalScale(6) },
  line: { flexDirection: 'row', justifyContent: 'space-between', gap: scale(12) },
  fact: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: scale(6) },
  shrink: { flexShrink: 1 },
});
