import { type ChannelAttachmentRecord, ChannelAttachmentType, GIPHY_PREFIX, MediaStatus } from 'contract';
import { local, model, oneOf, plain, resets, text } from '../../base';
import type { MediaItem } from '../../media';

type Data = Record<string, unknown>;

/** Something that travels with a message: a photo, a sticker, or a card of a player, club, meet or competition. */
export class ChannelAttachment extends model<ChannelAttachmentRecord>()({
  typeId: oneOf('type_id', ChannelAttachmentType.Media as ChannelAttachmentType),
  /** An id or key, always as text. */
  reference: text('reference'),
  text: text('text'),
  data: resets(plain('data', null as Data | null)),
  /** The photo as this device uploads it. */
  media: local<MediaItem | null>('media', null),
}) {
  get isGiphy(): boolean {
    return this.reference.includes(GIPHY_PREFIX);
  }

  /** A photo that has not reached the server. */
  get isUnsent(): boolean {
    return this.media !== null && this.media.status !== MediaStatus.Success;
  }

  /** What the card shows, as far as it is held. */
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
