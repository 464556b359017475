import { Colors } from '~/common/colors';
import { Text } from '~/components/ui';

/** Stands where somebody has no picture, or until it has come. */
export const Initial = ({ name, size }: { name: string; size: number }) => (
  <Text size={size} weight={800} color={Colors.WHITE} aria-hidden>
    {[...name][0]?.toUpperCase()}
  </Text>
);
