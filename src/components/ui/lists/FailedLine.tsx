/*
 * Shows an error message beside a retry button and passes the same message to `useAnnouncement`.
 * It holds no state of its own: the parent decides when the row appears and what a retry does.
 * `PagedListView` puts it below the loaded rows when a further page fails, where a full error page
 * would be out of place.
 */
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { SvgIcon } from '../artwork';
import { useAnnouncement } from '../text/announce';
import { Text } from '../text/Text';
import { Touchable } from '../buttons/Touchable';

/** An inline error row with a retry button. */
export function FailedLine({ text, onRetry }: { text: string; onRetry: () => void }) {
  useAnnouncement(text);
  return (
    <View role="alert" style={styles.line}>
      <SvgIcon name="ico-close-fill" size={18} color={Colors.RED} />
      <Text type="note" weight={600} color={Colors.BLACK} style={styles.text}>
        {text}
      </Text>
      <Touchable onPress={onRetry} style={styles.retry}>
        <SvgIcon name="ico-reset" size={13} color={Colors.BLUE} />
        <Text size={13} weight={700} color={Colors.BLUE}>
          {i18n.s('common:retry')}
        </Text>
      </Touchable>
    </View>
  );
}

/**
 * The text takes all the width that the icon and button leave, so a long message wraps instead of
 * pushing the button out. The button's minimum height is deliberately left unscaled: it stays 44
 * points high to the touch on small screens too.
 */
const styles = StyleSheet.create({
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(10),
    paddingHorizontal: scale(16),
    paddingVertical: scale(6),
    backgroundColor: Colors.WHITE,
  },
  text: { flex: 1 },
  retry: { flexDirection: 'row', alignItems: 'center', gap: scale(5), minHeight: 44 },
});
