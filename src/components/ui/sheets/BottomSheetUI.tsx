import BottomSheet, {
  type BottomSheetBackdropProps,
  BottomSheetScrollView,
  BottomSheetView,
} from '@gorhom/bottom-sheet';
import { createRef, type ReactNode } from 'react';
import { LogBox, Modal, Platform, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { buttonBar, scale, window } from '~/common/scaling';
import { BaseComponent } from '../../base/BaseComponent';
import { DialogFocus } from '../dialogs/dialogFocus';
import { TopWindow } from '../dialogs/TopWindow';
import { Column } from '../layout/Column';
import { Backdrop } from './Backdrop';

// The sheet's library causes it many times for each sheet, and the note would cover the tab bar.
if (__DEV__) LogBox.ignoreLogs(['[Reanimated] Dependencies should only be used on the web']);

interface Props {
  /** Removes the enclosing overlay or view. May be called more than once per close. */
  onClose: () => void;
  /** Snap points as percentages of the height. The sheet opens at the first. */
  snapPoints?: string[];
  /** Renders the sheet above the whole app instead of in place. */
  useModal?: boolean;
  /** With `useModal`, the dialog's name for screen readers. */
  label?: string;
  detached?: boolean;
  scrollable?: boolean;
  /** The children include their own scrolling list. */
  bare?: boolean;
  /** Only a handle at the top pulls the sheet down, which leaves all other gestures to the content. */
  hasHandle?: boolean;
  headerComponent?: ReactNode;
  footerComponent?: ReactNode;
  contentContainerStyle?: StyleProp<ViewStyle>;
  contentBackgroundColor?: ViewStyle['backgroundColor'];
  /** When the keyboard opens, the sheet extends to its highest snap point or moves up with the keyboard. */
  keyboardBehavior?: 'extend' | 'interactive';
  /** Calls `onClose` when the closing animation ends, not when it starts. */
  disableClosingWhenSheetChanged?: boolean;
  children?: ReactNode;
}

/** Where Android takes a touch for a drag. */
const SLOP = 8;
/** Android's sheet would otherwise be dragged by sideways touches too, and nothing in it could scroll sideways. */
const DRAGGED_UPRIGHT =
  Platform.OS === 'android' ? { activeOffsetY: [-SLOP, SLOP], failOffsetX: [-SLOP, SLOP] } : {};

const CLOSED = -1;
const SNAP_POINTS = ['40%'];

const Handle = ({ color = Colors.WHITE }: { color?: ViewStyle['backgroundColor'] }) => (
  // The shadow fills the gap that fractional pixels leave above the content.
  <View style={[styles.handle, { backgroundColor: color, boxShadow: `0 2px 0 ${String(color)}` }]}>
    <View style={styles.grip} />
  </View>
);

/** The frame of every bottom sheet. */
export class BottomSheetUI extends BaseComponent<Props> {
  private readonly sheet = createRef<BottomSheet>();

  readonly onClose = () => {
    this.sheet.current?.close();
    this.props.onClose();
  };

  readonly onSheetChanged = (_from: number, to: number) => {
    if (to === CLOSED && !this.props.disableClosingWhenSheetChanged) this.props.onClose();
  };

  readonly onExpand = () => {
    this.sheet.current?.expand();
  };

  override template(props: Props) {
    const control = {
      snapPoints: props.snapPoints ?? SNAP_POINTS,
      detached: props.detached,
      keyboardBehavior: props.keyboardBehavior ?? 'extend',
      keyboardBlurBehavior: 'restore',
      android_keyboardInputMode: 'adjustResize',
      enablePanDownToClose: true,
      enableDynamicSizing: false,
      enableOverDrag: false,
      // Otherwise the sheet has spare height below the screen, which a browser scrolls into view along with a focus.
      overDragResistanceFactor: 0,
      // Otherwise screen readers would treat the whole sheet as a single element.
      accessible: false,
      accessibilityRole: null,
      accessibilityLabel: null,
      ...DRAGGED_UPRIGHT,
      handleComponent: props.hasHandle ? this.renderHandle : null,
      enableContentPanningGesture: !props.hasHandle,
      backgroundComponent: null,
      backdropComponent: this.renderBackdrop,
      onAnimate: this.onSheetChanged,
    } as const;
    // The gesture library is large, so its root view is here and not at the app's root, which starts without
    // it.
    const sheet = (
      <GestureHandlerRootView style={styles.ground}>
        <BottomSheet ref={this.sheet} {...control} onClose={this.onClose}>
          {this.renderContent()}
        </BottomSheet>
      </GestureHandlerRootView>
    );
    if (!props.useModal) return sheet;
    return (
      <Modal
        transparent
        statusBarTranslucent
        navigationBarTranslucent
        onRequestClose={this.onClose}
        {...{ 'aria-label': props.label ?? i18n.s('kit:options') }}
      >
        <DialogFocus />
        <View style={styles.window}>
          <Column>
            {sheet}
            <TopWindow />
          </Column>
        </View>
      </Modal>
    );
  }

  private renderContent() {
    const { headerComponent, footerComponent, contentContainerStyle } = this.props;
    return (
      <View style={[styles.container, this.props.hasHandle && styles.belowHandle, contentContainerStyle]}>
        {headerComponent && <View style={styles.header}>{headerComponent}</View>}
        {this.renderBody()}
        {footerComponent}
      </View>
    );
  }

  private renderBody() {
    const { scrollable, bare, children, contentContainerStyle } = this.props;
    const { contentBackgroundColor = StyleSheet.flatten(contentContainerStyle)?.backgroundColor } =
      this.props;
    const ground = { backgroundColor: contentBackgroundColor };
    if (scrollable)
      return (
        <BottomSheetScrollView keyboardShouldPersistTaps="handled" style={ground}>
          {children}
        </BottomSheetScrollView>
      );
    if (bare) return children;
    return <BottomSheetView style={[styles.body, ground]}>{children}</BottomSheetView>;
  }

  private readonly renderHandle = () => (
    <Handle color={StyleSheet.flatten(this.props.contentContainerStyle)?.backgroundColor} />
  );

  private readonly renderBackdrop = (props: BottomSheetBackdropProps) => (
    <Backdrop {...props} onPress={this.onClose} />
  );
}

const styles = StyleSheet.create({
  ground: StyleSheet.absoluteFill,
  window: { flex: 1, marginBottom: buttonBar },
  container: {
    // An estimate, which grows or shrinks to the sheet's own height once that is measured. Without it, a list in the sheet
    // would first draw all its rows.
    height: window.height,
    flexGrow: 1,
    flexShrink: 1,
    borderTopLeftRadius: scale(24),
    borderTopRightRadius: scale(24),
    overflow: 'hidden',
    backgroundColor: Colors.WHITE,
  },
  header: { borderTopLeftRadius: scale(20), borderTopRightRadius: scale(20) },
  body: { flex: 1 },
  handle: {
    height: scale(24),
    alignItems: 'center',
    justifyContent: 'center',
    borderTopLeftRadius: scale(24),
    borderTopRightRadius: scale(24),
  },
  grip: { width: scale(36), height: scale(4), borderRadius: scale(2), backgroundColor: Colors.LIGHTGRAY },
  belowHandle: { borderTopLeftRadius: 0, borderTopRightRadius: 0 },
});
