import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors, type IconName } from '~/common/colors';
import { fontScale, scale, verticalScale } from '~/common/scaling';
import { Button, SvgIcon, Text, Tick, Touchable, useAnnouncement } from '~/components/ui';

interface LineProps {
  text: string;
  /** The colour of the status dot. With `isIn`, a tick is shown instead. */
  dot?: string;
  isIn?: boolean;
  color?: string;
  /** Positions the line in place of the main button. */
  isBeside?: boolean;
}

/** The user's status in the activity. */
export function StatusLine({ text, dot, isIn, color, isBeside }: LineProps) {
  useAnnouncement(text);
  return (
    <View role="status" style={[styles.line, isBeside && styles.beside]}>
      {isIn && <Tick size={18} color={Colors.MEDIUMGREEN} />}
      {dot && <View style={[styles.dot, { backgroundColor: dot }]} />}
      <Text size={14} weight={color ? 700 : 600} color={color} style={styles.shrinks}>
        {text}
      </Text>
    </View>
  );
}

export const FooterRow = ({ children }: { children: ReactNode }) => (
  <View style={styles.row}>{children}</View>
);

const TONES = {
  red: { ground: Colors.LIGHTRED, ink: Colors.RED },
  yellow: { ground: Colors.PALEYELLOW, ink: Colors.BLACK },
  blue: { ground: Colors.PALEBLUE, ink: Colors.BLUE },
};

interface SmallProps {
  icon: IconName;
  label: string;
  tone: keyof typeof TONES;
  onPress: () => void;
}

/** A secondary action, with its label below the icon. */
export const SmallButton = ({ icon, label, tone, onPress }: SmallProps) => (
  <Touchable aria-label={label} onPress={onPress} style={styles.small}>
    <View style={[styles.tile, { backgroundColor: TONES[tone].ground }]}>
      <SvgIcon name={icon} size={17} color={TONES[tone].ink} />
    </View>
    <Text size={10.5} align="center" keepsSize>
      {label}
    </Text>
  </Touchable>
);

/** Fills the row, or shares it with another one. */
export const MainButton = ({ style, textStyle, ...rest }: ComponentProps<typeof Button>) => (
  <Button {...rest} fullWidth={false} style={[styles.main, style]} textStyle={[styles.words, textStyle]} />
);

const styles = StyleSheet.create({
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: scale(6),
    marginBottom: verticalScale(10),
    // It may appear below the mouse between the clicks of a double click.
    userSelect: 'none',
  },
  beside: {
    flex: 1,
    justifyContent: 'flex-start',
    minHeight: scale(38),
    marginBottom: 0,
    paddingLeft: scale(10),
  },
  dot: { width: scale(8), height: scale(8), borderRadius: scale(4) },
  shrinks: { flexShrink: 1 },
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: scale(8) },
  small: { width: scale(54), minHeight: 44, gap: verticalScale(3) },
  tile: { height: scale(38), borderRadius: scale(8), alignItems: 'center', justifyContent: 'center' },
  // Two lines fit without padding, so that both buttons of a row keep the same height.
  main: { flex: 1, minHeight: verticalScale(46), paddingHorizontal: scale(10), paddingVertical: 0 },
  words: { fontSize: fontScale(16), lineHeight: fontScale(19) },
});
