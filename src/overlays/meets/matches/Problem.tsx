import { Colors } from '~/common/colors';
import { Text } from '~/components/ui';

/** Explains why the user cannot continue. */
export const Problem = ({ text }: { text: string }) => (
  <Text role="status" size={14} weight={700} color={Colors.RED}>
    {text}
  </Text>
);
