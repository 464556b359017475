/*
 * Renders the title row of a sheet, with a link button beside the title when the caller passes an
 * action.
 */
import { StyleSheet } from 'react-native';
import { LinkButton, scale, SectionTitle } from '~/components/ui';

interface Props {
  title: string;
  /**
   * Without it the row has a title only.
   */
  action?: { label: string; disabled?: boolean; onPress: () => void };
}

export const SheetHeader = ({ title, action }: Props) => (
  <SectionTitle title={title} style={styles.header}>
    {action && (
      <LinkButton size={15} label={action.label} disabled={action.disabled} onPress={action.onPress} />
    )}
  </SectionTitle>
);

const styles = StyleSheet.create({
  header: { minHeight: scale(56), paddingTop: scale(10) },
});
