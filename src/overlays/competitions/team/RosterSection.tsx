import { Children, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors, scale, Text, verticalScale } from '~/components/ui';

interface Props {
  title: string;
  /** At the end of the title row. */
  aside?: ReactNode;
  /** The number of places before a divider line. */
  dividerAfter?: number;
  children: ReactNode;
}

/** The people of one team, four to a row. A team is small, so nothing is virtualised. */
export const RosterSection = ({ title, aside, dividerAfter, children }: Props) => (
  <View>
    <View style={styles.titleRow}>
      <Text type="section" role="heading">
        {title}
      </Text>
      {aside}
    </View>
    <View style={styles.grid}>
      {Children.map(children, (child, index) => (
        <View style={styles.cell}>
          {child}
          {index + 1 === dividerAfter && <View style={styles.divider} />}
        </View>
      ))}
    </View>
  </View>
);

const styles = StyleSheet.create({
  titleRow: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', minHeight: 44 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', marginHorizontal: scale(-8) },
  cell: { width: '25%', alignItems: 'center', paddingBottom: verticalScale(12) },
  divider: {
    position: 'absolute',
    top: scale(4),
    right: 0,
    width: 1,
    height: scale(48),
    backgroundColor: Colors.LIGHTGRAY,
  },
});
