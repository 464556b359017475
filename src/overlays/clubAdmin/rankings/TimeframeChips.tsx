/*
 * Shows the timeframes as a row of pills that scrolls sideways and acts as one radio group. It
 * holds no choice of its own: the parent passes the value in and hears of each press through
 * `onChange`, also when the pressed pill is already the chosen one.
 */
import type { GroupStatisticsTimeframe } from 'contract';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { timeframeOptions } from '~/components/clubs/reports/summary';
import { useScrollToActive } from '~/components/ui/tabs/useScrollToActive';
import { ChoicePill, scale, SideScroll } from '~/components/ui';

interface Props {
  value: GroupStatisticsTimeframe;
  onChange: (timeframe: GroupStatisticsTimeframe) => void;
}

export function TimeframeChips({ value, onChange }: Props) {
  // Each pill's wrapper reports its layout under its own timeframe, which lets the hook find the
  // pill that belongs to `value`.
  const [scroller, measure] = useScrollToActive(value, scale(100));
  return (
    <SideScroll ref={scroller} bounces={false} style={styles.strip}>
      <View role="radiogroup" aria-label={i18n.s('GroupInsightsOverlay:timeframe')} style={styles.chips}>
        {timeframeOptions().map((option) => (
          <View key={option.value} onLayout={measure(option.value)}>
            <ChoicePill
              label={option.label}
              isChosen={option.value === value}
              onPress={() => onChange(option.value)}
            />
          </View>
        ))}
      </View>
    </SideScroll>
  );
}

const styles = StyleSheet.create({
  strip: { flexGrow: 0, flexShrink: 0 },
  chips: { flexDirection: 'row', gap: scale(8), paddingHorizontal: scale(16), paddingVertical: scale(3) },
});
