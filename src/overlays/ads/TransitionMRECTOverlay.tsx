/*
 * Holds the person on an ad for a short countdown and then lets them continue to the next page.
 * `init` starts the countdown and a watch on the store, and `destroy` ends both. The button and
 * the watch lead to the same `leave`, which runs the route's callback and then closes this page.
 */
import { observable, when } from 'mobx';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { safeBottomSpace, scale, verticalScale } from '~/common/scaling';
import { BaseOverlay } from '~/components/base';
import { Button, Colors } from '~/components/ui';
import { adsKit } from '~/platform/ads';

/**
 * The button counts 6, 5, 4, 3, 2, 1 and is enabled at the sixth tick, when the value reaches 0.
 */
const COUNTDOWN_SECONDS = 6;
const RETRY_DELAY = 30_000;

/** A network ad between two pages. The route's callback opens the second one. */
export default class TransitionMRECTOverlay extends BaseOverlay {
  override statusBarColor = Colors.BLACK;
  @observable private accessor timeRemaining = COUNTDOWN_SECONDS;
  @observable private accessor hasAdFailed = false;
  /**
   * The button and the watch can both call `leave`, but the callback must run only once.
   */
  private hasContinued = false;
  private countdown?: ReturnType<typeof setInterval>;
  private retry?: ReturnType<typeof setTimeout>;
  private stopWatching?: () => void;

  override async init() {
    this.countdown = setInterval(() => {
      // Stopping at exactly 0 keeps the value from going negative.
      if (--this.timeRemaining === 0) clearInterval(this.countdown);
    }, 1000);
    // `when` fires once, and at once if there is already no ad to show, so the person is not kept
    // waiting on an empty page.
    this.stopWatching = when(() => !this.stores.states.ads.thirdParty.hasTransitionAd, this.leave);
  }

  override async destroy() {
    clearInterval(this.countdown);
    clearTimeout(this.retry);
    this.stopWatching?.();
  }

  private readonly onAdFailed = () => {
    this.hasAdFailed = true;
    // The failure unmounts the banner. Resetting the flag after 30 seconds mounts a new one.
    this.retry = setTimeout(() => (this.hasAdFailed = false), RETRY_DELAY);
  };

  private readonly onContinue = () => (this.timeRemaining > 0 ? undefined : this.leave());

  private readonly leave = async () => {
    if (this.hasContinued) return;
    // Set before the first `await`, so a second call made while the callback is running returns
    // early.
    this.hasContinued = true;
    try {
      // Signing out also ends the ads, and must not open the destination.
      if (this.stores.states.auth.token) await this.route.callback?.();
    } finally {
      // Runs even if the callback throws, so a failed destination does not leave this page open.
      await this.close();
    }
  };

  override template() {
    const { hasTransitionAd, mrectAdId } = this.stores.states.ads.thirdParty;
    if (!hasTransitionAd) return null;
    const isWaiting = this.timeRemaining > 0;
    return (
      <View style={styles.page}>
        <View style={styles.ad}>
          {adsKit && !this.hasAdFailed && (
            <adsKit.Banner size="medium_rectangle" unitId={mrectAdId} onFailed={this.onAdFailed} />
          )}
        </View>
        <Button
          label={isWaiting ? String(this.timeRemaining) : i18n.s('common:continue')}
          disabled={isWaiting}
          onPress={this.onContinue}
        />
      </View>
    );
  }
}

const styles = StyleSheet.create({
  page: {
    flex: 1,
    paddingHorizontal: scale(16),
    paddingBottom: safeBottomSpace + verticalScale(16),
    backgroundColor: 'rgba(0, 0, 0, 0.8)',
  },
  ad: { flex: 1, alignItems: 'center', justifyContent: 'center', marginTop: verticalScale(60) },
});
