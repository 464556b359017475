/*
 * Both components turn the same list of alert buttons into pressable texts, in two different
 * layouts. A press runs the button's own optional action and nothing more, so an action that
 * should close the alert has to do that itself. They keep no state, and a button without a text
 * colour is drawn in blue.
 */
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import { scale } from '~/common/scaling';
import { Text } from '../text/Text';
import { Touchable } from '../buttons/Touchable';
import type { AlertButton } from './AlertBox';

interface Props {
  buttons: AlertButton[];
}

/** One or two equal-width buttons below a divider, in the iOS style. */
export function HalvedAlertButtons({ buttons }: Props) {
  // An empty list or three and more buttons draw nothing at all, not even the divider, so the
  // caller needs another layout for those counts.
  if (buttons.length !== 1 && buttons.length !== 2) return null;
  return (
    <View style={styles.halves}>
      {buttons.map((button, index) => (
        <Touchable
          key={button.key}
          style={[styles.half, index > 0 && styles.ruled]}
          onPress={() => button.action?.()}
        >
          <Text size={15} weight={700} align="center" color={button.textColor ?? Colors.BLUE}>
            {button.text}
          </Text>
        </Touchable>
      ))}
    </View>
  );
}

/**
 * This layout takes any number of buttons: they line up at the right edge and wrap onto further
 * rows when their texts are too wide for one. An empty list still leaves the padding of the row.
 */
export const AndroidAlertButtons = ({ buttons }: Props) => (
  <View style={styles.row}>
    {buttons.map((button) => (
      <Touchable key={button.key} style={styles.wordsOnly} onPress={() => button.action?.()}>
        <Text size={14} weight={700} uppercase color={button.textColor ?? Colors.BLUE}>
          {button.text}
        </Text>
      </Touchable>
    ))}
  </View>
);

const styles = StyleSheet.create({
  halves: { flexDirection: 'row', borderTopWidth: 1, borderColor: Colors.LIGHTERGRAY },
  half: { flex: 1, minHeight: scale(48), padding: scale(8), alignItems: 'center', justifyContent: 'center' },
  ruled: { borderLeftWidth: 1, borderColor: Colors.LIGHTERGRAY },
  row: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', padding: scale(8) },
  wordsOnly: { minHeight: 44, paddingHorizontal: scale(12), justifyContent: 'center' },
});
