/*
 * Shows one brief message at a time, announces it and removes it after a timer or a swipe. Both
 * ways end in cancelAction, which first plays the leaving animation and then runs the callback and
 * clears the toast. The shown and isOut fields together give the phase: hidden, visible or
 * leaving.
 */
import { observable, runInAction } from 'mobx';
import { Animated, PanResponder, Platform, StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import { scale, verticalScale } from '~/common/scaling';
import { TransitionConfig, TransitionTypes } from '~/common/transitions';
import { BaseComponent } from '~/components/base';
import { Transition } from '~/components/base/Transition';
import { Image, Images, Text, announce } from '~/components/ui';
import type { ToastOptions, ToastWidget } from '~/stores/app';

const ENTER = new TransitionConfig(TransitionTypes.FADE_IN_UP, 300, 'ease-out-back');
const LEAVE = new TransitionConfig(TransitionTypes.FADE_OUT_RIGHT, 250, 'ease-in-back');
/**
 * Longer than the 250 ms leaving animation, so the toast is not removed halfway through it.
 */
const GONE = 400;
/** A shorter movement is not a swipe. */
const SWIPE = 20;

/** A short confirmation that dismisses itself, or can be swiped away to the right. */
export class ToastComponent extends BaseComponent implements ToastWidget {
  @observable accessor shown: ToastOptions | null = null;
  @observable accessor isOut = false;
  /**
   * Belongs to the latest show call, even one that leaves the visible message unchanged.
   */
  private callback?: () => void;
  /** A toast counter, so that an earlier toast's timer cannot dismiss a later one. */
  private count = 0;
  private readonly pan = new Animated.Value(0);
  private readonly swipe = PanResponder.create({
    // Small movements stay with the content below the finger. A purely leftward drag does not
    // start the gesture, as dx must exceed 3 to the right.
    onMoveShouldSetPanResponder: (_, { dx, dy }) => dx > 3 || Math.abs(dy) > 3,
    onPanResponderMove: (_, { dx }) => this.pan.setValue(Math.max(dx, 0)),
    onPanResponderRelease: (_, { dx }) => {
      // A drag of 20 springs back, while 21 dismisses the toast. Browsers have no native animation
      // driver.
      if (dx > SWIPE) this.cancelAction();
      else Animated.spring(this.pan, { toValue: 0, useNativeDriver: Platform.OS !== 'web' }).start();
    },
  });

  override async init() {
    this.stores.services.app.ui.setToastRef(this);
  }

  /** While a toast is visible, a new one by default only sets its callback and starts its timer. */
  show(options: ToastOptions, callback?: () => void, duration = 3000) {
    this.callback = callback;
    // A leaving toast counts as gone, so a new message may take its place at once.
    if (options.message && (!this.shown || this.isOut || options.replacesCurrent)) {
      announce(options.message);
      this.count += 1;
      this.pan.setValue(0);
      runInAction(() => {
        this.shown = options;
        this.isOut = false;
      });
    }
    const toast = this.count;
    // A call that kept the current toast also kept its count, so both timers apply and the first
    // to end dismisses it.
    setTimeout(() => toast === this.count && this.cancelAction(), duration);
  }

  readonly cancelAction = () => {
    // Lets a swipe and a timer both call this while the callback still runs once.
    if (!this.shown || this.isOut) return;
    const { callback, count } = this;
    this.isOut = true;
    setTimeout(() => {
      callback?.();
      // The callback, or any other caller, may have shown a new toast during the wait. If the
      // count went from 1 to 2, clearing here would remove that new toast.
      if (count !== this.count) return;
      this.pan.setValue(0);
      runInAction(() => {
        this.shown = null;
        this.isOut = false;
      });
    }, GONE);
  };

  override template() {
    return (
      // Browsers announce changes only in a live region that already exists.
      <View aria-live={Platform.select({ web: 'polite' })} style={styles.layer} pointerEvents="box-none">
        {this.shown && this.renderBox(this.shown)}
      </View>
    );
  }

  private renderBox({
    message,
    backgroundColor = Colors.DARKGRAY,
    color = Colors.WHITE,
    isShowIcon,
  }: ToastOptions) {
    // Transition moves the outer layer and the pan value the inner one, so a swiped toast leaves
    // from where the finger let go.
    return (
      <Transition enter={ENTER} leave={LEAVE} leaving={this.isOut}>
        <Animated.View
          {...this.swipe.panHandlers}
          role="status"
          style={[styles.box, { backgroundColor, transform: [{ translateX: this.pan }] }]}
        >
          {isShowIcon && (
            <Image source={Images.victoryWatermark()} loadingDisabled containStyles={styles.watermark} />
          )}
          <Text size={14} color={color} align="center">
            {message}
          </Text>
        </Animated.View>
      </Transition>
    );
  }
}

const styles = StyleSheet.create({
  layer: {
    position: 'absolute',
    left: scale(24),
    right: scale(24),
    bottom: verticalScale(70),
    zIndex: 100,
  },
  box: {
    paddingVertical: verticalScale(12),
    paddingHorizontal: scale(20),
    borderRadius: scale(12),
    overflow: 'hidden',
  },
  watermark: { position: 'absolute', left: 0, top: 0, width: scale(44), height: scale(54) },
});
