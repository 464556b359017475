/*
 * Loads the stats summary picture through the competition stat service, narrowed to the meet named
 * in the route.
 */
import { ShareImageOverlay } from '~/components/sharing/ShareImageOverlay';

export default class ShareStatsSummaryOverlay extends ShareImageOverlay<{ meetId: string }> {
  protected readonly shareText = 'ShareStatsSummaryOverlay:share_stats';

  protected loadImage() {
    const meetId = Number(this.route.data.meetId);
    return this.stores.services.competitions.stat.loadStatsSummaryImage({ meetId });
  }
}
