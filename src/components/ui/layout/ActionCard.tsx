import { StyleSheet } from 'react-native';
import { scale } from '~/common/scaling';
import { Card, Text } from '~/components/ui';
import { LinkButton } from '../buttons/LinkButton';

interface Props {
  title: string;
  description: string;
  /** The button's label. */
  action: string;
  onPress: () => unknown;
}

/** A card that describes a possible problem and offers an action to fix it. */
export const ActionCard = ({ title, description, action, onPress }: Props) => (
  <Card style={styles.card}>
    <Text type="item" role="heading">
      {title}
    </Text>
    <Text type="note">{description}</Text>
    <LinkButton size={14} label={action} style={styles.action} onPress={onPress} />
  </Card>
);

const styles = StyleSheet.create({
  card: { gap: scale(2), paddingTop: scale(13), paddingHorizontal: scale(14) },
  action: { alignSelf: 'flex-start' },
});
