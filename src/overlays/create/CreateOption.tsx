import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Path } from 'react-native-svg';
import { Colors, type IconName } from '~/common/colors';
import { scale, verticalScale } from '~/common/scaling';
import { SvgIcon, Text, Touchable } from '~/components/ui';

/** The lines of the court at the end of a card, on a field of 90 by 90 around the arrow. */
const COURTS = {
  circle: { radii: [25], lines: 'M63 -20V20M63 70V110' },
  bracket: { radii: [17], lines: 'M24 16H34V74H24M34 45H46' },
  rings: { radii: [19, 33], lines: '' },
};

interface Props {
  label: string;
  description: string;
  icon: IconName;
  color: string;
  court: keyof typeof COURTS;
  onPress: () => void;
}

export const CreateOption = ({ label, description, icon, color, court, onPress }: Props) => (
  <Touchable style={[styles.card, { backgroundColor: color }]} onPress={onPress}>
    <Court {...COURTS[court]} />
    <View style={styles.disc}>
      <SvgIcon name={icon} size={22} />
    </View>
    <View style={styles.words}>
      <Text size={15} weight={800}>
        {label}
      </Text>
      <Text size={11.5} weight={500} color={Colors.BLACK80}>
        {description}
      </Text>
    </View>
    <View style={styles.arrow}>
      <SvgIcon name="ico-long-left-arrow" rotate={180} size={13} color={Colors.WHITE} />
    </View>
  </Touchable>
);

const Court = ({ radii, lines }: (typeof COURTS)['circle']) => (
  <View aria-hidden style={styles.end}>
    <Svg viewBox="0 0 90 90" opacity={0.6} style={styles.court}>
      {radii.map((radius) => (
        <Circle key={radius} cx={63} cy={45} r={radius} {...line} />
      ))}
      <Path d={lines} {...line} />
    </Svg>
  </View>
);

const line = { stroke: Colors.WHITE, strokeWidth: 4, fill: 'none' };

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(12),
    paddingVertical: verticalScale(17),
    paddingHorizontal: scale(16),
    borderRadius: scale(20),
    overflow: 'hidden',
  },
  end: { position: 'absolute', top: 0, bottom: 0, right: 0, justifyContent: 'center' },
  court: { width: scale(90), height: scale(90), overflow: 'visible' },
  disc: {
    width: scale(48),
    height: scale(48),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: scale(24),
    backgroundColor: Colors.WHITE,
  },
  words: { flex: 1, gap: verticalScale(1), paddingRight: scale(14) },
  arrow: {
    width: scale(22),
    height: scale(22),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: scale(11),
    backgroundColor: Colors.BLACK,
  },
});
