/*
 * Shows the app's debug log as one read-only text and copies it on a press. It reads the shared
 * store directly and takes no props; being an observer, it follows the log while it is open.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import { scale, verticalScale } from '~/common/scaling';
import { Text, TextInput, Touchable } from '~/components/ui';
import { copyText } from '~/platform/clipboard';
import stores from '~/stores';

/** The debug log of push notifications and incoming links. */
export const DiagPane = observer(() => {
  // One string feeds both the field and the copy, so what is copied is what is shown, with one
  // entry after another on new lines.
  const log = stores.states.app.debug.logs.join('\n');
  return (
    <View style={styles.pane}>
      <TextInput multiline scrollEnabled readOnly aria-label="Log" value={log} style={styles.log} />
      <Touchable style={styles.copy} onPress={() => copyText(log)}>
        <Text size={18} color={Colors.BLUE}>
          Copy
        </Text>
      </Touchable>
    </View>
  );
});

const styles = StyleSheet.create({
  pane: { flex: 1, padding: scale(16), paddingBottom: verticalScale(24) },
  log: { flex: 1 },
  copy: { alignSelf: 'flex-end', justifyContent: 'center', minHeight: 44 },
});
