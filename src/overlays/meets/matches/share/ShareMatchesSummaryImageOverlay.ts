/*
 * Loads the stats summary picture of the route's meet through the meet service, for sharing its
 * matches.
 */
import { ShareImageOverlay } from '~/components/sharing/ShareImageOverlay';

export default class ShareMatchesSummaryImageOverlay extends ShareImageOverlay<{ meetId: string }> {
  protected readonly shareText = 'matches:share_matches';

  protected loadImage() {
    return this.stores.services.meets.meet.loadStatsSummaryImage(Number(this.route.data.meetId));
  }
}
