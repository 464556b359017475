import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { LinkButton, Text } from '~/components/ui';

export const PickerHeading = ({ title, onSelectAll }: { title: string; onSelectAll?: () => void }) => (
  <View style={styles.row}>
    <Text type="section" role="heading" style={styles.title}>
      {title}
    </Text>
    {onSelectAll && <LinkButton label={i18n.s('common:select_all')} onPress={onSelectAll} />}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: scale(8), minHeight: scale(34) },
  title: { flex: 1 },
});
