import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, IconButton, scale, Text, TopSpace, Touchable, verticalScale } from '~/components/ui';
import { selectedState } from '~/components/ui/buttons/selectedState';
import { CLOCK_YELLOW } from './clocks/ClockBanner';
import { CountdownTimerModal } from './clocks/CountdownTimerModal';
import { StopwatchModal } from './clocks/StopwatchModal';
import { LiveBoxComponent } from './LiveBoxComponent';

export const SCORING_HEADER_COLOR = '#FDECB8';
const CLOCKS = ['timer', 'stopwatch'] as const;

interface Props {
  hasClocks: boolean;
  onBack: () => void;
  /** Further buttons at the right end. */
  children?: ReactNode;
}

/** The yellow head of a scoring page. It shows one clock at most, and a clock that is hidden loses its time. */
export function ScoringHeader({ hasClocks, onBack, children }: Props) {
  const [clock, setClock] = useState<(typeof CLOCKS)[number] | null>(null);
  return (
    <View style={styles.head}>
      <TopSpace color={SCORING_HEADER_COLOR} extraSpace={8} />
      <View style={styles.row}>
        <IconButton icon="ico-long-left-arrow" size={20} label={i18n.s('kit:back')} onPress={onBack} />
        <View style={styles.live}>
          <LiveBoxComponent />
        </View>
        {hasClocks &&
          CLOCKS.map((key) => (
            <Touchable
              key={key}
              {...selectedState(clock === key)}
              onPress={() => setClock(clock === key ? null : key)}
              style={[styles.toggle, clock === key && styles.on]}
            >
              <Text size={12} weight={700}>
                {i18n.s(`CompetitionMatchDetailOverlay:${key}`)}
              </Text>
            </Touchable>
          ))}
        {children}
      </View>
      {hasClocks && clock === 'timer' && <CountdownTimerModal />}
      {hasClocks && clock === 'stopwatch' && <StopwatchModal />}
    </View>
  );
}

const styles = StyleSheet.create({
  head: { paddingBottom: verticalScale(8), backgroundColor: SCORING_HEADER_COLOR },
  row: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: scale(4) },
  live: { flex: 1, flexDirection: 'row' },
  toggle: {
    minHeight: scale(36),
    justifyContent: 'center',
    marginRight: scale(6),
    paddingHorizontal: scale(9),
    borderRadius: scale(8),
    backgroundColor: Colors.WHITE,
  },
  on: { backgroundColor: CLOCK_YELLOW },
});
