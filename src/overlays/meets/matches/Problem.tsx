/*
 * Shows a message in bold red and passes the same text to useAnnouncement.
 */
import { Colors } from '~/common/colors';
import { Text, useAnnouncement } from '~/components/ui';

/** Explains why the user cannot continue. */
export function Problem({ text }: { text: string }) {
  useAnnouncement(text);
  return (
    <Text role="status" size={14} weight={700} color={Colors.RED}>
      {text}
    </Text>
  );
}
