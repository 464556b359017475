import i18n from '~/common/i18n';
import { Colors, Text } from '~/components/ui';

/** A street cred figure with its unit. */
export const Cred = ({ score, size }: { score: number; size: number }) => (
  <Text size={size} weight={800}>
    {i18n.decimal(score)}
    <Text size={12} color={Colors.DARKGRAY}>
      {' crd'}
    </Text>
  </Text>
);
