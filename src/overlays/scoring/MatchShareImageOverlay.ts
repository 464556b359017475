/*
 * Supplies the share overlay with its text key and with the image loaded for the match id in the
 * route.
 */
import { ShareImageOverlay } from '~/components/sharing/ShareImageOverlay';

/** The picture of one competition match. */
export default class MatchShareImageOverlay extends ShareImageOverlay<{ matchId: string }> {
  protected readonly shareText = 'MatchShareImageOverlay:share_match';

  protected loadImage() {
    return this.stores.services.competitions.match.loadMatchImage(this.route.data.matchId);
  }
}
