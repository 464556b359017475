import { type ReactNode, use, useEffect, useMemo, useState } from 'react';
import { KeyboardAvoidingView, Modal, Platform, Pressable, StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import { buttonBar } from '~/common/scaling';
import { TransitionConfig, TransitionTypes } from '~/common/transitions';
import { OnTopContext } from '../../base/OnTopContext';
import { Transition } from '../../base/Transition';
import { Column } from '../layout/Column';
import { DialogFocus, notFocusable } from './dialogFocus';
import { TopWindow } from './TopWindow';
import { useTurn } from './useTurn';

interface Props {
  visible: boolean;
  /** The dialog's accessibility label. */
  label: string;
  enter?: TransitionTypes;
  leave?: TransitionTypes;
  tint?: string;
  /** A tap on the backdrop. */
  onTintPress?: () => void;
  /** The back key of the phone, Escape in the browser. */
  onBack?: () => void;
  /** Escape and Back in a browser, for a dialog that ignores the phone's back key. */
  onEscape?: () => void;
  children: ReactNode;
}

const ENTER = 200;
const LEAVE = 100;
const fadeIn = new TransitionConfig(TransitionTypes.FADE_IN, ENTER);
const fadeOut = new TransitionConfig(TransitionTypes.FADE_OUT, LEAVE);

const ignore = () => {};

/** Stays true after `visible` turns false, for the exit transition. */
function useLingering(visible: boolean): boolean {
  const [lingers, setLingers] = useState(visible);
  useEffect(() => {
    const timer = setTimeout(() => setLingers(visible), visible ? 0 : LEAVE);
    return () => clearTimeout(timer);
  }, [visible]);
  return visible || lingers;
}

/**
 * Whether a page has opened over the dialog's own while the dialog was open, such as that of a tapped notification. It would
 * lie beneath the dialog. A dialog may also open from a page that is covered already.
 */
function useCovered(visible: boolean): boolean {
  const isOnTop = use(OnTopContext);
  const [openedOnTop, setOpenedOnTop] = useState(isOnTop);
  if (!visible && openedOnTop !== isOnTop) setOpenedOnTop(isOnTop);
  return openedOnTop && !isOnTop;
}

/**
 * The layer that hosts dialogs: above everything else, on a tinted backdrop. In a wide window it stays within
 * the app's column.
 */
export function Layer({
  visible,
  label,
  enter = TransitionTypes.FADE_IN,
  leave = TransitionTypes.FADE_OUT,
  tint = Colors.YELLOW80,
  onTintPress,
  onBack,
  onEscape,
  children,
}: Props) {
  const isCovered = useCovered(visible);
  const isWanted = useLingering(visible && !isCovered);
  const isItsTurn = useTurn(isWanted);
  const entering = useMemo(() => new TransitionConfig(enter, ENTER), [enter]);
  const leaving = useMemo(() => new TransitionConfig(leave, LEAVE), [leave]);
  return (
    <Modal
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      visible={isWanted && isItsTurn}
      onRequestClose={onBack ?? (Platform.OS === 'web' ? onEscape : undefined) ?? ignore}
      {...{ 'aria-label': label }}
    >
      <DialogFocus />
      <View style={styles.window}>
        <Column style={styles.column}>
          <Transition enter={fadeIn} leave={fadeOut} leaving={!visible} style={styles.fill}>
            <Pressable
              {...notFocusable}
              style={[styles.tint, { backgroundColor: tint }]}
              onPress={onTintPress}
            />
          </Transition>
          <Transition enter={entering} leave={leaving} leaving={!visible} style={styles.content}>
            {/* On Android the app extends beneath the keyboard too. Where the system resizes the window,
              this adds no padding. */}
            <KeyboardAvoidingView behavior="padding" style={styles.content}>
              {children}
            </KeyboardAvoidingView>
          </Transition>
          {visible && <TopWindow />}
        </Column>
      </View>
    </Modal>
  );
}

const styles = StyleSheet.create({
  window: { flex: 1, marginBottom: buttonBar },
  column: { overflow: 'hidden' },
  fill: StyleSheet.absoluteFill,
  // Without a compositing layer of its own, Chromium paints the tint twice behind the dialog's bounds.
  tint: { flex: 1, ...Platform.select({ web: { willChange: 'opacity' } }) },
  content: { flex: 1, pointerEvents: 'box-none' },
});
