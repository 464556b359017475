/*
 * Renders the ad strip only while the ads kit exists, the app has top content and no retry is
 * pending.
 */
import { observable } from 'mobx';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import { safeTopSpace, verticalScale } from '~/common/scaling';
import { BaseComponent } from '~/components/base';
import { adsKit } from '~/platform/ads';

const NEXT_TRY = 60_000;

/** A third-party ad banner above the whole app, for eligible users. */
export class ThirdPartyBannerAd extends BaseComponent {
  /** Null while a failed ad waits for its retry. */
  @observable accessor attempt: number | null = 1;

  /**
   * Null unmounts the failed banner. After 60 seconds the current time becomes the new key, which
   * differs from the earlier one, so React mounts a fresh banner instead of keeping the failed
   * one.
   */
  private readonly onFailed = () => {
    this.attempt = null;
    setTimeout(() => (this.attempt = Date.now()), NEXT_TRY);
  };

  override template() {
    const { ads, app } = this.stores.states;
    if (!adsKit || !app.ui.hasTopContent || this.attempt === null) return null;
    return (
      <View style={styles.strip}>
        <adsKit.Banner
          key={this.attempt}
          size="banner"
          unitId={ads.thirdParty.bannerAdId}
          onFailed={this.onFailed}
        />
      </View>
    );
  }
}

const styles = StyleSheet.create({
  strip: { paddingTop: safeTopSpace, paddingBottom: verticalScale(10), backgroundColor: Colors.BLACK },
});
