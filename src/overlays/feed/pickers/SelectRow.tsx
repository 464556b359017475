/*
 * Draws one row of a picker from its props and keeps no state. The picture is hidden from screen
 * readers, so the name, the detail and the select label carry the meaning.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, scale, Text, Touchable } from '~/components/ui';

interface Props {
  picture: ReactNode;
  name: string;
  /**
   * When this is missing or empty, no text element is rendered for it.
   */
  detail?: string;
  /**
   * A selected row is disabled and drawn at half opacity, and its label changes from select to
   * selected. Leaving it out gives an ordinary row that can be pressed.
   */
  isSelected?: boolean;
  onSelect: () => void;
}

/** A channel, club or player to choose. The whole row is the button. */
export const SelectRow = ({ picture, name, detail, isSelected, onSelect }: Props) => (
  <Touchable disabled={isSelected} onPress={onSelect} style={[styles.row, isSelected && styles.selected]}>
    <View aria-hidden>{picture}</View>
    <View style={styles.line}>
      <View style={styles.words}>
        <Text type="item" numberOfLines={2}>
          {name}
        </Text>
        {detail ? <Text type="note">{detail}</Text> : null}
      </View>
      <View style={styles.control}>
        <Text size={12} color={Colors.BLUE}>
          {i18n.s(isSelected ? 'common:selected' : 'common:select')}
        </Text>
      </View>
    </View>
  </Touchable>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: scale(12), paddingHorizontal: scale(16) },
  selected: { opacity: 0.5 },
  line: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(8),
    minHeight: scale(68),
    borderBottomWidth: 1,
    borderBottomColor: Colors.WHITEGRAY,
  },
  words: { flex: 1 },
  control: {
    paddingVertical: scale(7),
    paddingHorizontal: scale(12),
    borderWidth: scale(1.3),
    borderRadius: scale(8),
    borderColor: Colors.BLUE,
  },
});
