import { StyleSheet } from 'react-native';
import { Colors } from '~/common/colors';
import { scale } from '~/common/scaling';
import { Card, Text, Touchable } from '~/components/ui';

interface Props {
  title: string;
  description: string;
  /** What can be done about it. */
  action: string;
  onPress: () => unknown;
}

/** Something that may be wrong, and the way to put it right. */
export const ActionCard = ({ title, description, action, onPress }: Props) => (
  <Card style={styles.card}>
    <Text type="item" role="heading">
      {title}
    </Text>
    <Text type="note">{description}</Text>
    <Touchable style={styles.action} onPress={onPress}>
      <Text size={14} weight={700} color={Colors.BLUE}>
        {action}
      </Text>
    </Touchable>
  </Card>
);

const styles = StyleSheet.create({
  card: { gap: scale(2), paddingTop: scale(13), paddingHorizontal: scale(14) },
  action: { alignSelf: 'flex-start', justifyContent: 'center', minHeight: 44 },
});
