import { StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { LinkButton, scale, Text } from '~/components/ui';

interface Props {
  label: string;
  align: 'left' | 'right';
  onPress: () => void;
}

/** Ends a team's column for those who may choose its players. */
export const AssignLink = ({ label, align, onPress }: Props) => (
  <LinkButton align={align} label={label} onPress={onPress} style={styles.link} />
);

export const NoPlayersAssigned = ({ align }: Pick<Props, 'align'>) => (
  <Text type="note" align={align} style={styles.note}>
    {i18n.s('matches:no_players_assigned')}
  </Text>
);

const styles = StyleSheet.create({
  link: { paddingHorizontal: scale(14) },
  note: { paddingHorizontal: scale(14), paddingVertical: 13 },
});
