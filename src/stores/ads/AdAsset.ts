import { type AdAssetRecord, AdType, Language } from 'contract';
import { model, nullable, number, oneOf, text } from '../base';

/** One image of a campaign, with its caption and call to action. */
export class AdAsset extends model<AdAssetRecord>()({
  id: text('id'),
  campaignId: text('campaign_id'),
  type: oneOf('type', AdType.Thumbnail as AdType),
  locale: oneOf('locale', Language.English as Language),
  /** The position among the campaign's pages. */
  order: number('order'),
  /** A path under the media root. */
  key: text('key'),
  caption: nullable(text('caption')),
  ctaText: nullable(text('cta_text')),
  ctaUrl: nullable(text('cta_url')),
}) {
  get imageUrl(): string {
    return `${this.states.app.mediaRoot}/${this.key}`;
  }

  /** The user has opened the campaign. */
  get hasSeen(): boolean {
    return Boolean(this.states.ads.getCampaignById(this.campaignId)?.lastSeen);
  }
}
