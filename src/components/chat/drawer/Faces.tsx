/*
 * Lays out tappable pictures with their names in a scrolling grid. The parent supplies the
 * pictures and decides what a tap does, so players and clubs can share it. Cells are 25% wide and
 * the grid sets no column gap, because a gap would push the fourth cell to the next row.
 */
import type { ReactElement } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { Colors, scale, Text, Touchable, verticalScale } from '~/components/ui';

interface Face {
  /**
   * Doubles as the React key, so ids must be unique within one list.
   */
  id: number;
  name: string;
  picture: ReactElement;
}

interface Props {
  faces: readonly Face[];
  onChoose: (id: number) => void;
  /** The text of the empty state. */
  empty: string;
}

/** Players or clubs, four to a row. One tap sends the card. */
export const Faces = ({ faces, onChoose, empty }: Props) => (
  <ScrollView contentContainerStyle={styles.grid}>
    {!faces.length && (
      <Text type="body" color={Colors.DARKGRAY} align="center" style={styles.empty}>
        {empty}
      </Text>
    )}
    {faces.map(({ id, name, picture }) => (
      <Touchable key={id} onPress={() => onChoose(id)} style={styles.face}>
        {picture}
        <Text size={12} weight={700} align="center" numberOfLines={2}>
          {name}
        </Text>
      </Touchable>
    ))}
  </ScrollView>
);

const styles = StyleSheet.create({
  grid: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    rowGap: verticalScale(14),
    paddingVertical: verticalScale(12),
    paddingHorizontal: scale(6),
  },
  face: { width: '25%', alignItems: 'center', gap: verticalScale(5), paddingHorizontal: scale(3) },
  empty: { width: '100%', padding: scale(16) },
});
