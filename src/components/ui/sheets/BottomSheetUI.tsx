import BottomSheet, {
  type BottomSheetBackdropProps,
  BottomSheetScrollView,
  BottomSheetView,
} from '@gorhom/bottom-sheet';
import { createRef, type ReactNode } from 'react';
import { Modal, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, window } from '~/common/scaling';
import { BaseComponent } from '../../base/BaseComponent';
import { Backdrop } from './Backdrop';

interface Props {
  /** Takes the surrounding overlay or view away. One closing may call it more than once. */
  onClose: () => void;
  /** Where the sheet rests, in parts of the height. It opens at the first. */
  snapPoints?: string[];
  /** Draws the sheet above the whole app instead of in its place. */
  useModal?: boolean;
  /** With `useModal`, the dialog's name for screen readers. */
  label?: string;
  detached?: boolean;
  scrollable?: boolean;
  /** The children bring a list that scrolls by itself. */
  bare?: boolean;
  /** Only a handle at the top pulls the sheet down, which leaves all other gestures to the content. */
  hasHandle?: boolean;
  headerComponent?: ReactNode;
  footerComponent?: ReactNode;
  contentContainerStyle?: StyleProp<ViewStyle>;
  contentBackgroundColor?: ViewStyle['backgroundColor'];
  /** With the keyboard, the sheet grows to its highest point or rides on the keys. */
  keyboardBehavior?: 'extend' | 'interactive';
  /** Reports the closing when the sheet is gone, not when it begins to go. */
  disableClosingWhenSheetChanged?: boolean;
  children?: ReactNode;
}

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
  override componentName = 'BottomSheetUI';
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
      // As one element, the whole sheet would be a single thing to screen readers.
      accessible: false,
      accessibilityRole: null,
      accessibilityLabel: null,
      handleComponent: props.hasHandle ? this.renderHandle : null,
      enableContentPanningGesture: !props.hasHandle,
      backgroundComponent: null,
      backdropComponent: this.renderBackdrop,
      onAnimate: this.onSheetChanged,
    } as const;
    // The gestures are heavy to load: their ground lies here and not at the root, so that the app opens without them.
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
        <View style={styles.column}>{sheet}</View>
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
    if (scrollable) return <BottomSheetScrollView style={ground}>{children}</BottomSheetScrollView>;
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
  column: { flex: 1, width: window.width, alignSelf: 'center' },
  container: {
    flex: 1,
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
