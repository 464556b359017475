import { Colors } from '~/common/colors';
import { Text } from '~/components/ui';

/** The fallback for a missing or still loading picture. */
export const Initial = ({ name, size }: { name: string; size: number }) => (
  <Text size={size} weight={800} color={Colors.WHITE} aria-hidden>
    {[...name][0]?.toUpperCase()}
  </Text>
);
