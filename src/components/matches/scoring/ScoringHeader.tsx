/*
 * Lays out the back button, the live box and the clock toggles in one row, with the chosen clock's
 * panel beneath. The choice of clock is local state here: ClockButtons changes it and ClockPanel
 * shows the result.
 */
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { BackButton, scale, TopSpace, verticalScale } from '~/components/ui';
import { ClockButtons, type ClockKind, ClockPanel } from './clocks/ClockSwitch';
import { LiveBoxComponent } from './LiveBoxComponent';

/**
 * Used for both the top space and the header itself, so that the two join without a visible edge.
 */
export const SCORING_HEADER_COLOR = '#FDECB8';

interface Props {
  hasClocks: boolean;
  onBack: () => void;
  /** Further buttons at the right end. */
  children?: ReactNode;
}

/** The yellow header of a scoring page. */
export function ScoringHeader({ hasClocks, onBack, children }: Props) {
  // Null means that no clock is open, which is how the header starts.
  const [clock, setClock] = useState<ClockKind>(null);
  return (
    <View style={styles.head}>
      <TopSpace color={SCORING_HEADER_COLOR} extraSpace={8} />
      <View style={styles.row}>
        <BackButton onPress={onBack} />
        <View style={styles.live}>
          <LiveBoxComponent />
        </View>
        {hasClocks && <ClockButtons clock={clock} onChange={setClock} />}
        {children}
      </View>
      {hasClocks && <ClockPanel clock={clock} />}
    </View>
  );
}

const styles = StyleSheet.create({
  head: { paddingBottom: verticalScale(8), backgroundColor: SCORING_HEADER_COLOR },
  row: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: scale(4) },
  live: { flex: 1, flexDirection: 'row' },
});
