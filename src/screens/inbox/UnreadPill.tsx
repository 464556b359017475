import { observer } from 'mobx-react-lite';
import { StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, scale, Text, Touchable } from '~/components/ui';
import stores from '~/stores';

interface Props {
  /** The unread filter is on. */
  isActive: boolean;
  onPress: () => void;
}

/** The number of unread chats. */
export const UnreadPill = observer(({ isActive, onPress }: Props) => {
  const { length } = stores.states.channels.unread;
  if (!length && !isActive) return null;
  return (
    <Touchable aria-pressed={isActive} onPress={onPress} style={[styles.pill, isActive && styles.active]}>
      <Text type="badge">
        {length} {i18n.s('common:unread').toLowerCase()}
      </Text>
    </Touchable>
  );
});

const styles = StyleSheet.create({
  pill: {
    paddingVertical: scale(2.5),
    paddingHorizontal: scale(8),
    borderRadius: scale(24),
    backgroundColor: Colors.YELLOW,
  },
  active: { backgroundColor: Colors.GREEN },
});
