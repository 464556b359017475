/*
 * Shows a centred alert box on a Layer, with a title, a description and a row of buttons.
 * Visibility is up to the caller; a tap on the tint and the escape action both end in `onClose`.
 * The platform decides the alignment, the corners and which button component is used.
 */
import { type ReactNode, useId } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, window } from '~/common/scaling';
import { Text } from '../text/Text';
import { AndroidAlertButtons, HalvedAlertButtons } from './AlertButtons';
import { Layer } from './Layer';

export interface AlertButton {
  key: string;
  text: string;
  textColor?: string;
  action?: () => void;
}

interface Props {
  visible: boolean;
  onClose: () => void;
  title?: string;
  /** Must be a string on Android. */
  description?: ReactNode;
  buttons: AlertButton[];
}

const isAndroid = Platform.OS === 'android';

/**
 * Names both the Layer and the box. The title comes first, then a description that is plain text;
 * a description made of elements cannot serve as a name, so the translated fallback is used.
 */
const nameOf = ({ title, description }: Pick<Props, 'title' | 'description'>) =>
  title || (typeof description === 'string' ? description : i18n.s('kit:options'));

/** A controlled alert: neither a button nor a tap outside closes it by itself. */
export const AlertBox = ({ visible, onClose, ...content }: Props) => (
  <Layer visible={visible} label={nameOf(content)} onTintPress={onClose} onEscape={onClose}>
    <View style={styles.place}>
      <Box {...content} />
    </View>
  </Layer>
);

/**
 * The description is linked by `id` only when there is a title. Without one, a text description is
 * already the name and would be announced twice.
 */
function Box({ title, description, buttons }: Omit<Props, 'visible' | 'onClose'>) {
  const id = useId();
  const align = isAndroid ? 'left' : 'center';
  return (
    <View
      role="alertdialog"
      aria-label={nameOf({ title, description })}
      aria-describedby={title && description ? id : undefined}
      style={[styles.box, isAndroid && styles.androidBox]}
    >
      <View style={styles.words}>
        {title && (
          <Text type="section" align={align} role="heading">
            {title}
          </Text>
        )}
        {typeof description === 'string' ? (
          <Text id={id} type="body" size={13.5} align={align} color={Colors.DARKGRAY}>
            {description}
          </Text>
        ) : (
          <View id={id}>{description}</View>
        )}
      </View>
      {isAndroid ? <AndroidAlertButtons buttons={buttons} /> : <HalvedAlertButtons buttons={buttons} />}
    </View>
  );
}

/**
 * The width is 70% of the window, kept between 250 and 340: a window of 390 gives 273, one of 320
 * gives 250 instead of 224, and one of 600 gives 340 instead of 420. The bottom margin of 100
 * lifts the box 50 points above the middle. `box-none` lets taps beside the box reach what lies
 * behind it, and `overflow` clips the buttons to the rounded corners.
 */
const styles = StyleSheet.create({
  place: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    marginBottom: 100,
    pointerEvents: 'box-none',
  },
  box: {
    width: Math.min(Math.max(window.width * 0.7, 250), 340),
    borderRadius: scale(16),
    overflow: 'hidden',
    backgroundColor: Colors.WHITE,
  },
  androidBox: { borderRadius: 0 },
  words: { paddingHorizontal: scale(20), paddingTop: scale(18), paddingBottom: scale(16), gap: scale(4) },
});
