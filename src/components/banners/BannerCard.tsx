/*
 * Supplies the building blocks of a banner: a card frame, a row for actions at its bottom, and a
 * text link to put in that row. The frame passes its props on to `Card` and applies the caller's
 * style last, so a banner can override the defaults.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import { Colors } from '~/common/colors';
import { scale, verticalScale } from '~/common/scaling';
import { Card, type IconName, SvgIcon, Text, Touchable } from '~/components/ui';

/** The frame of every banner. It fills its carousel page regardless of the text length. */
export const BannerCard = ({ style, ...rest }: ViewProps) => <Card {...rest} style={[styles.card, style]} />;

/** The buttons at the bottom of the card. */
export const BannerActions = ({ children }: { children: ReactNode }) => (
  <View style={styles.actions}>{children}</View>
);

interface LinkProps {
  label: string;
  color?: string;
  icon?: IconName;
  onPress: () => void;
}

/**
 * One colour serves both the label and the icon, so they cannot drift apart.
 */
export const BannerLink = ({ label, color = Colors.DARKGRAY, icon, onPress }: LinkProps) => (
  <Touchable style={styles.link} onPress={onPress}>
    <Text size={12} weight={700} color={color}>
      {label}
    </Text>
    {icon && <SvgIcon name={icon} size={11} color={color} />}
  </Touchable>
);

/**
 * `marginTop: 'auto'` pushes the actions down whenever the card is taller than its content; the
 * links wrap if they do not fit on one line.
 */
const styles = StyleSheet.create({
  card: {
    flex: 1,
    minHeight: verticalScale(110),
    paddingVertical: verticalScale(12),
    paddingHorizontal: scale(14),
    overflow: 'hidden',
  },
  actions: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: scale(14),
    marginTop: 'auto',
    paddingTop: verticalScale(7),
  },
  link: { minHeight: scale(30), flexDirection: 'row', alignItems: 'center', gap: scale(4) },
});
