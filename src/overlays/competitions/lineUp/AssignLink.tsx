import { StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, scale, Text, Touchable } from '~/components/ui';

interface Props {
  label: string;
  align: 'left' | 'right';
  onPress: () => void;
}

/** Ends a team's column for those who may choose its players. */
export const AssignLink = ({ label, align, onPress }: Props) => (
  <Touchable onPress={onPress} style={styles.link}>
    <Text size={13} weight={700} align={align} color={Colors.BLUE}>
      {label}
    </Text>
  </Touchable>
);

export const NoPlayersAssigned = ({ align }: Pick<Props, 'align'>) => (
  <Text type="note" align={align} style={styles.note}>
    {i18n.s('matches:no_players_assigned')}
  </Text>
);

const styles = StyleSheet.create({
  link: { minHeight: 44, justifyContent: 'center', paddingHorizontal: scale(14) },
  note: { paddingHorizontal: scale(14), paddingVertical: 13 },
});
