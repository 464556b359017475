import { StyleSheet, View } from 'react-native';
import { LinkButton, scale, Text } from '~/components/ui';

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
      <LinkButton size={15} label={action.label} disabled={action.disabled} onPress={action.onPress} />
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
});
