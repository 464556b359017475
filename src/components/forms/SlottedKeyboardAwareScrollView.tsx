import { reaction } from 'mobx';
import { type ComponentRef, createRef, type ReactNode } from 'react';
import { Animated, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { scale, verticalScale } from '~/common/scaling';
import { BaseComponent } from '~/components/base';
import { Footer } from '~/components/ui';
import { KeyboardSpace } from '~/components/ui/layout/KeyboardSpace';
import { FormScroll, submittedForm } from './FormScroll';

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

/** Scrolling content with a bottom slot that stays above the keyboard. */
export class SlottedKeyboardAwareScrollView extends BaseComponent<Props> {
  private readonly frame = createRef<ComponentRef<typeof View>>();
  private readonly keyboard = new KeyboardSpace(this.frame);
  private readonly bottom = new Animated.Value(0);
  private stopAnimating?: () => void;

  override async init() {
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
  }

  override template({ style, contentStyle, bottomFloatComponent, footer, children }: Props) {
    const isRaised = this.keyboard.height > 0 || this.keyboard.isBelow;
    return (
      <View
        ref={this.frame}
        collapsable={false}
        {...((footer || bottomFloatComponent) && submittedForm)}
        style={[styles.fill, style]}
      >
        <Animated.View style={[styles.fill, { marginBottom: this.bottom }]}>
          <FormScroll
            style={styles.fill}
            contentContainerStyle={[contentStyle, bottomFloatComponent !== undefined && styles.clearOfSlot]}
            automaticallyAdjustsScrollIndicatorInsets={false}
          >
            {children}
          </FormScroll>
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
