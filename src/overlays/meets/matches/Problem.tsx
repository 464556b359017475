import { Colors } from '~/common/colors';
import { Text } from '~/components/ui';

/** Says what keeps the user from going on. */
export const Problem = ({ text }: { text: string }) => (
  <Text role="status" size={14} weight={700} color={Colors.RED}>
    {text}
  </Text>
);
