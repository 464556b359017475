import { reaction } from 'mobx';
import { type ComponentRef, createRef, type ReactNode } from 'react';
import { Animated, ScrollView, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { scale, verticalScale, window } from '~/common/scaling';
import { BaseComponent } from '~/components/base';
import { Footer } from '~/components/ui';
import { ErrorMarks } from '~/components/ui/inputs/ErrorMark';
import { KeyboardSpace } from '~/components/ui/layout/KeyboardSpace';
import { registerForm } from './firstError';

interface Props {
  style?: StyleProp<ViewStyle>;
  contentStyle?: StyleProp<ViewStyle>;
  /** Floats over the content, centred: a round arrow, for example. */
  bottomFloatComponent?: ReactNode;
  /** Rendered in a solid bar below the content. */
  footer?: ReactNode;
  children?: ReactNode;
}

const KEYBOARD_ANIMATION = 210;
/** Keeps the label above a field with an error in view. */
const ABOVE_ERROR = 60;

const topOf = (view: ComponentRef<typeof View>) =>
  new Promise<number>((resolve) => view.measureInWindow((_x, y) => resolve(y)));

/** Scrolling content with a bottom slot that stays above the keyboard. */
export class SlottedKeyboardAwareScrollView extends BaseComponent<Props> {
  private readonly frame = createRef<ComponentRef<typeof View>>();
  private readonly keyboard = new KeyboardSpace(this.frame);
  private readonly bottom = new Animated.Value(0);
  private readonly scroller = createRef<ComponentRef<typeof ScrollView>>();
  private readonly errors = new Set<ComponentRef<typeof View>>();
  private stopAnimating?: () => void;
  private unregister?: () => void;

  override async init() {
    this.unregister = registerForm(this.showFirstError);
    this.keyboard.follow(() => {});
    this.stopAnimating = reaction(
      () => this.keyboard.height,
      (toValue) =>
        Animated.timing(this.bottom, {
          toValue,
          duration: KEYBOARD_ANIMATION,
          useNativeDriver: false,
        }).start(),
    );
  }

  override async destroy() {
    this.keyboard.stop();
    this.stopAnimating?.();
    this.unregister?.();
  }

  private readonly showFirstError = async () => {
    const scroller = this.scroller.current;
    const content = scroller?.getInnerViewRef();
    if (!scroller || !content || !this.errors.size) return;
    const [start, frame, ...errors] = await Promise.all(
      [content, this.frame.current!, ...this.errors].map(topOf),
    );
    const first = Math.min(...errors);
    const isInView = first > frame! && first < frame! + window.height / 2;
    if (!isInView) scroller.scrollTo({ y: Math.max(0, first - start! - ABOVE_ERROR) });
  };

  override template({ style, contentStyle, bottomFloatComponent, footer, children }: Props) {
    const isRaised = this.keyboard.height > 0 || this.keyboard.isBelow;
    return (
      <View ref={this.frame} collapsable={false} style={[styles.fill, style]}>
        <Animated.View style={[styles.fill, { marginBottom: this.bottom }]}>
          <ScrollView
            ref={this.scroller}
            style={styles.fill}
            contentContainerStyle={[contentStyle, bottomFloatComponent !== undefined && styles.clearOfSlot]}
            keyboardShouldPersistTaps="handled"
            automaticallyAdjustsScrollIndicatorInsets={false}
          >
            <ErrorMarks value={this.errors}>{children}</ErrorMarks>
          </ScrollView>
          {footer ? <Footer style={isRaised && styles.raisedFooter}>{footer}</Footer> : null}
          {bottomFloatComponent ? (
            <View style={[styles.slot, isRaised && styles.raisedSlot]}>{bottomFloatComponent}</View>
          ) : null}
        </Animated.View>
      </View>
    );
  }
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  clearOfSlot: { paddingBottom: scale(100) },
  slot: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: scale(30),
    zIndex: 1000,
    alignItems: 'center',
    pointerEvents: 'box-none',
  },
  raisedSlot: { bottom: scale(10) },
  // The keyboard covers the home indicator, so the safe space is not needed.
  raisedFooter: { paddingBottom: verticalScale(12) },
});
