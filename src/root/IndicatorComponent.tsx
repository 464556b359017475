/*
 * Shows one message at a time in a banner above the topmost window. On init it hands its drawing
 * function to showOnTop and itself to the UI service, through which messages arrive at
 * alertMessage. That method decides whether a message is shown, postponed or only renews the
 * callback and timer. A timer or the OK button then calls onRemove, which starts the fade and
 * shortly afterwards closes the banner.
 */
import { observable, runInAction } from 'mobx';
import { Observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors, type IconName } from '~/common/colors';
import { safeBottomSpace, safeTopSpace, scale, verticalScale, window } from '~/common/scaling';
import { TransitionConfig, TransitionTypes } from '~/common/transitions';
import { BaseComponent } from '~/components/base';
import { Transition } from '~/components/base/Transition';
import { announce, SvgIcon, Text, Touchable } from '~/components/ui';
import { isDialogOpen, showOnTop, TopWindow } from '~/components/ui/dialogs/TopWindow';
import { footerHeight } from '~/components/ui/layout/Footer';
import { IndicatorTypes, type IndicatorWidget } from '~/stores/app';
import { DoubleTapShield } from './DoubleTapShield';

const LOOKS: Record<IndicatorTypes, { ground: string; ink: string; icon: IconName }> = {
  success: { ground: 'rgba(116, 220, 149, 0.98)', ink: Colors.BLACK, icon: 'ico-victory' },
  warning: { ground: 'rgba(254, 188, 23, 0.97)', ink: Colors.BLACK, icon: 'ico-info' },
  error: { ground: 'rgba(232, 59, 5, 0.97)', ink: Colors.WHITE, icon: 'ico-close-fill' },
};

const { FADE_IN_UP, FADE_IN_DOWN, FADE_OUT } = TransitionTypes;
const ENTER = {
  bottom: new TransitionConfig(FADE_IN_UP, 300, 'ease-out-back'),
  top: new TransitionConfig(FADE_IN_DOWN, 300, 'ease-out-back'),
};
const LEAVE = new TransitionConfig(FADE_OUT, 300, 'ease-in-back');
/** The banner counts as dismissed halfway through its fade, so that the next one need not wait. */
const GONE = 150;
/** An error shows for at least this long before a success takes its place. */
const ERROR_STAYS = 2000;

/** The app's self-dismissing banner for success, warning and error messages. */
export class IndicatorComponent extends BaseComponent implements IndicatorWidget {
  @observable accessor message = '';
  /**
   * Together with isOut this gives three states: open and not out is visible, open and out is
   * fading, and not open is gone.
   */
  @observable accessor isOpen = false;
  @observable accessor isOut = false;
  /**
   * These are plain fields, so they have to be set before the action that changes the observables
   * and causes the redraw.
   */
  private type: IndicatorTypes = IndicatorTypes.Success;
  private position: 'bottom' | 'top' = 'bottom';
  private offset = 0;
  private callback?: () => void;
  /** A banner counter, so that an earlier banner's timer cannot dismiss a later one. */
  private shown = 0;
  private shownAt = 0;

  override async init() {
    // The banner is drawn outside this component's own template, so it needs an Observer of its
    // own to follow the observables.
    showOnTop(
      <>
        <DoubleTapShield />
        <Observer>{this.renderBanner}</Observer>
      </>,
    );
    this.stores.services.app.ui.setIndicatorRef(this);
  }

  /**
   * A new message replaces the visible one, except that only the success of the next attempt replaces an error. The
   * same message again, or one that has to wait, only sets the callback and the timer.
   */
  alertMessage(
    message: string,
    callback?: () => void,
    duration = 2000,
    type: IndicatorTypes = IndicatorTypes.Success,
    position: 'bottom' | 'top' = 'bottom',
    offset = 0,
    autoHide = true,
  ) {
    const isVisible = this.isOpen && !this.isOut;
    const isOther = isVisible && this.type !== type;
    const isRecovery = isOther && this.type === IndicatorTypes.Error && type === IndicatorTypes.Success;
    // An error shown 1500 ms ago gives 2000 - 1500 = 500, so the success is tried again in 500 ms.
    // That call repeats all the checks, and if the error has been dismissed by then, the success
    // simply opens as a new banner.
    const early = this.shownAt + ERROR_STAYS - performance.now();
    if (isRecovery && early > 0) {
      setTimeout(
        () => this.alertMessage(message, callback, duration, type, position, offset, autoHide),
        early,
      );
      return;
    }
    this.callback = callback;
    const isWorse = isOther && type === IndicatorTypes.Error;
    // An error over a success counts as worse and shows at once. An error over an error is news
    // only if its text differs.
    const isNews = !isOther && this.message !== String(message);
    if (!isVisible || isWorse || isRecovery || isNews) {
      announce(String(message));
      this.shown += 1;
      this.shownAt = performance.now();
      Object.assign(this, { type, position, offset });
      runInAction(() => {
        this.message = String(message);
        this.isOpen = true;
        this.isOut = false;
      });
    }
    // Read after the counter may have risen, so the timer belongs to the banner that is visible
    // now. Without autoHide no timer starts here.
    const banner = this.shown;
    if (autoHide) setTimeout(() => banner === this.shown && this.onRemove(), duration);
  }

  readonly onRemove = () => {
    if (!this.isOpen || this.isOut) return;
    // Both are captured before the wait: a message that arrives during the fade brings its own
    // callback, and must not replace the one that is due for this banner.
    const { callback, shown } = this;
    this.isOut = true;
    setTimeout(() => {
      callback?.();
      // The callback may itself show a message, or one may have come during the fade. Either
      // raises the counter, and closing now would hide the new banner.
      if (shown !== this.shown) return;
      runInAction(() => {
        this.isOpen = false;
        this.isOut = false;
      });
    }, GONE);
  };

  /** A dialog stays open after an error, and has its buttons at the bottom. */
  private get isAtTop() {
    return this.position === 'top' || (this.type === IndicatorTypes.Error && isDialogOpen());
  }

  /**
   * At the bottom the larger distance wins. With a window 800 high, no safe space and no overlays,
   * the edge is 800 * 0.085 = 68, but a taller footer pushes the banner above itself. The offset
   * counts only at the bottom.
   */
  private get place() {
    if (this.isAtTop) return { top: safeTopSpace + verticalScale(20) };
    const aboveTabBar = !this.stores.states.navigation.overlays.length;
    const edge = safeBottomSpace + window.height * (aboveTabBar ? 0.085 : 0.04);
    return { bottom: Math.max(edge, footerHeight() + verticalScale(12)) + this.offset };
  }

  override template() {
    return <TopWindow />;
  }

  /**
   * An arrow function, because Observer calls it without its object. The layer lets presses beside
   * the banner through to what lies below, and an unknown type gets the success look.
   */
  private readonly renderBanner = () => {
    if (!this.isOpen) return null;
    const { ground, ink, icon } = LOOKS[this.type] ?? LOOKS.success;
    return (
      <View testID="message-banner" style={[styles.layer, this.place]} pointerEvents="box-none">
        <Transition enter={ENTER[this.isAtTop ? 'top' : 'bottom']} leave={LEAVE} leaving={this.isOut}>
          <View role="alert" style={[styles.banner, { backgroundColor: ground }]}>
            <SvgIcon name={icon} size={18} color={ink} />
            <Text size={13} color={ink} style={styles.message}>
              {this.message}
            </Text>
            <Touchable onPress={this.onRemove}>
              <Text size={13} weight={800} color={ink}>
                OK
              </Text>
            </Touchable>
          </View>
        </Transition>
      </View>
    );
  };
}

/**
 * The message takes all the free width, which keeps OK at the right edge.
 */
const styles = StyleSheet.create({
  layer: { position: 'absolute', left: scale(15), right: scale(15), zIndex: 10000 },
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(10),
    padding: scale(12),
    borderRadius: scale(12),
    boxShadow: `0 ${scale(4)}px ${scale(14)}px ${scale(-6)}px rgba(10, 32, 120, 0.14)`,
  },
  message: { flex: 1 },
});
