import { StyleSheet, View } from 'react-native';
import { Colors, scale, Text, Touchable } from '~/components/ui';

interface Props {
  title: string;
  action?: { label: string; disabled?: boolean; onPress: () => void };
}

export const SheetHeader = ({ title, action }: Props) => (
  <View style={styles.header}>
    <Text type="section" role="heading" numberOfLines={2} style={styles.title}>
      {title}
    </Text>
    {action && (
      <Touchable disabled={action.disabled} onPress={action.onPress} style={styles.action}>
        <Text size={15} weight={700} color={action.disabled ? Colors.DARKGRAY : Colors.BLUE}>
          {action.label}
        </Text>
      </Touchable>
    )}
  </View>
);

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(12),
    minHeight: scale(56),
    paddingTop: scale(10),
    paddingHorizontal: scale(16),
  },
  title: { flex: 1 },
  action: { minHeight: 44, justifyContent: 'center' },
});
