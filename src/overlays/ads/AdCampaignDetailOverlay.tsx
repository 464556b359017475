/*
 * Loads the campaign named in the route and shows its carousel pictures, with a button when the
 * campaign has a call to action. `init` starts the load, `cached` finds the campaign in the ads
 * store, and `LoaderPage` passes it to `renderPage`. The same method called without a campaign
 * draws the skeleton, so the header and its close button look the same while loading.
 */
import { AdType } from 'contract';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Loader } from '~/common/loading';
import { safeBottomSpace, scale, verticalScale } from '~/common/scaling';
import { getCurrentTimestamp } from '~/common/time';
import { BaseOverlay } from '~/components/base';
import { LoaderPage } from '~/components/loading';
import { Button, Colors, IconButton, LoadingMark, Text, TopSpace, Touchable } from '~/components/ui';
import { links } from '~/platform/links';
import type { AdCampaign } from '~/stores/ads';
import { CampaignPages } from './CampaignPages';

/** A partner's campaign. `context` tells the server where it was opened from. */
export default class AdCampaignDetailOverlay extends BaseOverlay<{ campaignId: string; context: string }> {
  override statusBarColor = Colors.BLACK;

  private readonly campaign = new Loader({
    load: async () => {
      const { campaignId, context } = this.route.data;
      const response = await this.stores.services.ads.loadAdCampaign(campaignId, context);
      // The campaign is looked up in the store after the request, because `response` is only
      // passed on to the loader. When the store has no such campaign, nothing is stamped as seen.
      const campaign = this.stores.states.ads.getCampaignById(campaignId);
      if (campaign) campaign.lastSeen = getCurrentTimestamp();
      return response;
    },
    // Looks up the same store entry that `load` stamps, by the same route id.
    cached: () => this.stores.states.ads.getCampaignById(this.route.data.campaignId),
  });

  /** Not in `onActive`: the server counts each load as a view. */
  override async init() {
    await this.campaign.load();
  }

  private readonly onCommunityPartner = () =>
    this.stores.services.navigation.post('/overlays/help/community-partners');

  /**
   * A link that cannot be opened ends in an error message for the person instead of an unhandled
   * rejection.
   */
  private onCta(url: string) {
    return links.open(url).catch(() => this.stores.services.app.ui.indicateError());
  }

  override template() {
    return (
      <LoaderPage loader={this.campaign} onBack={this.close} skeleton={this.renderPage()}>
        {(campaign) => this.renderPage(campaign)}
      </LoaderPage>
    );
  }

  private renderPage(campaign?: AdCampaign) {
    // Without a campaign this is an empty list, so the skeleton gets neither pictures nor a
    // button.
    const assets = campaign?.assetsIn(this.stores.states.user.locale) ?? [];
    // `filter` returns a new array, so sorting in place leaves the order of `assets` alone.
    // Pictures with the orders 2, 0 and 1 are shown as 0, 1, 2.
    const pages = assets
      .filter(({ type }) => type === AdType.DetailCarouselImage)
      .sort((a, b) => a.order - b.order);
    // Label and address come from the same single asset. The empty object lets the destructuring
    // work when there is no such asset, and the button is shown only if both values are present.
    const { caption, ctaUrl } = assets.find(({ type }) => type === AdType.DetailCarousel) ?? {};
    return (
      <View style={styles.page}>
        <TopSpace />
        <View style={styles.header}>
          <Touchable style={styles.partner} onPress={this.onCommunityPartner}>
            <Text size={12} weight={700} color={Colors.WHITE}>
              {i18n.s('communityPartners:community_partner')}
            </Text>
          </Touchable>
          <IconButton
            icon="ico-cancel"
            color={Colors.WHITE}
            label={i18n.s('common:close')}
            style={styles.close}
            onPress={this.close}
          />
        </View>
        {campaign ? (
          <CampaignPages pages={pages} />
        ) : (
          <View style={styles.loading}>
            <LoadingMark size={32} />
          </View>
        )}
        {caption && ctaUrl ? (
          <View style={styles.cta}>
            <Button label={caption} onPress={() => this.onCta(ctaUrl)} />
          </View>
        ) : null}
      </View>
    );
  }
}

/**
 * `close` is positioned absolutely, so it takes no room and the partner link stays centred in the
 * header.
 */
const styles = StyleSheet.create({
  page: {
    flex: 1,
    paddingBottom: safeBottomSpace + verticalScale(12),
    backgroundColor: 'rgba(24, 24, 24, 0.97)',
  },
  header: { alignItems: 'center' },
  partner: { minHeight: 44, justifyContent: 'center', paddingHorizontal: scale(12) },
  close: { position: 'absolute', right: scale(6) },
  loading: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  cta: { marginHorizontal: scale(16), marginTop: verticalScale(6) },
});
