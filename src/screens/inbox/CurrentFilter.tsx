import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, IconButton, scale, Text } from '~/components/ui';
import { FilterOptions, FILTERS } from './channels/FilterOptions';

interface Props {
  filter: FilterOptions;
  onClear: () => void;
}

/** Names the active filter. The unread filter has its own pill. */
export function CurrentFilter({ filter, onClear }: Props) {
  if (filter === FilterOptions.All || filter === FilterOptions.Unread) return null;
  const { text } = FILTERS.find(({ key }) => key === filter)!;
  return (
    <View style={styles.bar}>
      <Text size={15} color={Colors.DARKGRAY} style={styles.words}>
        {i18n.s(text)}
      </Text>
      <IconButton
        icon="ico-cancel"
        size={16}
        color={Colors.DARKGRAY}
        label={i18n.s('kit:clear')}
        onPress={onClear}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingLeft: scale(16),
    paddingRight: scale(6),
    borderTopWidth: 1,
    borderTopColor: Colors.LIGHTERGRAY,
  },
  words: { flex: 1 },
});
