import { type ChannelAttachmentRecord, ChannelAttachmentType, GIPHY_PREFIX, MediaStatus } from 'contract';
import { local, model, oneOf, plain, resets, text } from '../../base';
import type { MediaItem } from '../../media';

type Data = Record<string, unknown>;

/** A message attachment: a photo, a sticker, or a card of a player, club, meet or competition. */
export class ChannelAttachment extends model<ChannelAttachmentRecord>()({
  typeId: oneOf('type_id', ChannelAttachmentType.Media as ChannelAttachmentType),
  /** An id or key, always as a string. */
  reference: text('reference'),
  text: text('text'),
  data: resets(plain('data', null as Data | null)),
  /** The local upload of the photo. */
  media: local<MediaItem | null>('media', null),
}) {
  get isGiphy(): boolean {
    return this.reference.includes(GIPHY_PREFIX);
  }

  /** The photo has not been uploaded successfully yet. */
  get isUnsent(): boolean {
    return this.media !== null && this.media.status !== MediaStatus.Success;
  }

  /** The object that the card shows, if cached. */
  get referenceModel() {
    const { competitions, groups, meets, players } = this.states;
    switch (this.typeId) {
      case ChannelAttachmentType.Player:
        return players.getByUserId(Number(this.reference));
      case ChannelAttachmentType.Group:
        return groups.getByGroupId(Number(this.reference)) ?? null;
      case ChannelAttachmentType.Meet:
        return meets.getByMeetId(this.reference) ?? null;
      case ChannelAttachmentType.Competition:
        return competitions.getCompetitionById(this.reference) ?? null;
      default:
        return null;
    }
  }
}
