import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { scale, SwitchBar, Text } from '~/components/ui';

interface Props {
  title: string;
  value: boolean;
  onChange: (value: boolean) => void;
  /** Notes below the title. */
  children?: ReactNode;
}

/** A switch on a page without cards. */
export const SwitchSetting = ({ title, value, onChange, children }: Props) => (
  <View style={styles.row}>
    <View style={styles.texts}>
      <Text size={15}>{title}</Text>
      {children}
    </View>
    <SwitchBar aria-label={title} isActive={value} onSwitch={() => onChange(!value)} />
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: scale(16), minHeight: scale(48) },
  texts: { flex: 1, gap: scale(4) },
});
