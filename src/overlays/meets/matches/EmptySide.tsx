/*
 * Draws the placeholder for a match side that has nobody on it: a gray bib and, where the side can
 * be chosen, a prompt below it. Whether onPress is given decides between a plain view and a
 * touchable, and align places the contents across the side in both cases.
 */
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { verticalScale } from '~/common/scaling';
import { SvgIcon, Text, Touchable } from '~/components/ui';

interface Props {
  size: number;
  align: 'left' | 'center' | 'right';
  /** Only for those who may choose the side. */
  onPress?: () => void;
}

const ITEMS = { left: 'flex-start', center: 'center', right: 'flex-end' } as const;

/** A side without a team or players. */
export function EmptySide({ size, align, onPress }: Props) {
  // Only a centered side is also centered vertically; for left and right just the horizontal place
  // changes.
  const style = [styles.side, { alignItems: ITEMS[align] }, align === 'center' && styles.centered];
  const bib = <SvgIcon name="ico-bib-stroke-thin" size={size} color={Colors.GRAY} />;
  if (!onPress) return <View style={style}>{bib}</View>;
  return (
    <Touchable onPress={onPress} style={style}>
      {bib}
      <Text size={align === 'center' ? 13 : 10.5} weight={700} align={align} color={Colors.BLUE}>
        {i18n.s('matches:select_team_players')}
      </Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  side: { flex: 1, gap: verticalScale(3) },
  centered: { justifyContent: 'center' },
});
