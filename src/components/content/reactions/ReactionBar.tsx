import { ALL_CONTENT_REACTIONS } from 'contract';
import { observer } from 'mobx-react-lite';
import { type GestureResponderEvent, Modal, Pressable, StyleSheet, View, type ViewStyle } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, scale, Tappable } from '~/components/ui';
import { DialogFocus } from '~/components/ui/dialogs/dialogFocus';
import { ReactionButton, reactionName } from './ReactionButton';
import { BAND_WIDTH, type ReactionPicker } from './ReactionPicker';

const HEIGHT = scale(50);

export const pointOf = ({ nativeEvent }: GestureResponderEvent) => ({
  x: nativeEvent.pageX,
  y: nativeEvent.pageY,
});

const Bar = observer(({ picker, place }: { picker: ReactionPicker; place: ViewStyle }) => (
  <View
    style={[styles.bar, place]}
    onStartShouldSetResponderCapture={(event) => {
      picker.press(pointOf(event));
      return false;
    }}
    onMoveShouldSetResponderCapture={(event) => {
      picker.move(pointOf(event));
      return picker.highlighted !== undefined;
    }}
    onResponderMove={(event) => picker.move(pointOf(event))}
    onResponderRelease={() => picker.release()}
    onResponderTerminate={() => picker.interrupt()}
  >
    {ALL_CONTENT_REACTIONS.map((reaction) => (
      <Tappable
        key={reaction}
        aria-label={reactionName(reaction)}
        onPress={() => picker.pick(reaction)}
        style={styles.band}
      >
        <ReactionButton reaction={reaction} size={26} isSelected={picker.highlighted === reaction} />
      </Tappable>
    ))}
  </View>
));

/**
 * The six reactions above their control. Opening a modal would end the touch that is sliding, so the bar moves into
 * one only after the release, where a tap beside it can close it.
 */
export const ReactionBar = observer(({ picker }: { picker: ReactionPicker }) => {
  const { phase, origin } = picker;
  if (phase === 'closed') return null;
  if (phase === 'sliding') return <Bar picker={picker} place={styles.above} />;
  return (
    <Modal transparent statusBarTranslucent onRequestClose={picker.close} aria-label={i18n.s('common:react')}>
      <DialogFocus />
      <Bar picker={picker} place={{ left: origin.x, top: origin.y - HEIGHT }} />
      <Pressable accessible={false} tabIndex={-1} style={StyleSheet.absoluteFill} onPress={picker.close} />
    </Modal>
  );
});

const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    zIndex: 1,
    flexDirection: 'row',
    width: BAND_WIDTH * ALL_CONTENT_REACTIONS.length,
    borderRadius: HEIGHT / 2,
    backgroundColor: Colors.WHITE,
    boxShadow: `0 ${scale(4)}px ${scale(18)}px rgba(10, 32, 120, 0.25)`,
  },
  above: { left: 0, top: -HEIGHT, pointerEvents: 'none' },
  band: { width: BAND_WIDTH, height: HEIGHT, alignItems: 'center', justifyContent: 'center' },
});
