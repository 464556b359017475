/*
 * Offers troubleshooting actions as a column of cards, each of which hands its press to a service.
 * The overlay has no state of its own. The reset card calls the app's debug service, the rebuild
 * card passes on the current user's id, and the sandbox card, drawn for the admin role alone,
 * loads and shows one interstitial ad.
 */
import { UserRole } from 'contract';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { BaseOverlay } from '~/components/base';
import { OverlayLargeHeader } from '~/components/ui';
import { ActionCard } from '~/components/ui/layout/ActionCard';

const SANDBOX_SPORT_ID = 35;

/** Troubleshooting actions for every user, and an ad sandbox for admins. */
export default class DebugOverlay extends BaseOverlay {
  /**
   * The type of userId allows null, so the assertion presumes that a user is logged in while this
   * page is open.
   */
  private readonly onRebuild = () =>
    this.stores.services.players.ui.onBuildProfile(this.stores.states.user.userId!);

  /**
   * The steps build on each other: init has to finish before an ad is requested, and the ad is
   * disposed of after show has resolved. If no ad comes back, the optional calls skip both steps
   * and the press ends without a message.
   */
  private readonly onSandbox = async () => {
    const { thirdParty } = this.stores.services.ads;
    await thirdParty.init(true);
    const ad = thirdParty.getInterstitialAd(SANDBOX_SPORT_ID);
    await ad?.show();
    ad?.dispose();
  };

  /**
   * resetCacheReload is passed as a bare function, so it has to work without being called on its
   * service.
   */
  override template() {
    return (
      <View style={styles.page}>
        <OverlayLargeHeader
          title={i18n.s('help:debug')}
          subtitle={i18n.s('help:debug.description')}
          showBackButton
          onClose={this.close}
        />
        <ScrollView contentContainerStyle={styles.remedies}>
          <ActionCard
            title={i18n.s('help:reset_cache')}
            description={i18n.s('help:reset_cache.description')}
            action={i18n.s('common:reset_retry')}
            onPress={this.stores.services.app.debug.resetCacheReload}
          />
          <ActionCard
            title={i18n.s('help:rebuild_profile')}
            description={i18n.s('help:rebuild_profile.description')}
            action={i18n.s('help:rebuild')}
            onPress={this.onRebuild}
          />
          {this.stores.states.user.role === UserRole.Admin && (
            <ActionCard
              title="Sandbox"
              description="Zumaro admins only"
              action="Run"
              onPress={this.onSandbox}
            />
          )}
        </ScrollView>
      </View>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.LIGHTBLUE },
  remedies: { gap: scale(12), padding: scale(12), paddingTop: scale(16) },
});
