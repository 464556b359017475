import { type ChannelAttachmentRecord, ChannelAttachmentType, GIPHY_PREFIX, MediaStatus } from 'contract';
import { type Field, model, oneOf, plain, resets, text } from '../../base';
import { MediaItem } from '../../media';

type Data = Record<string, unknown>;

/**
 * The local upload of a photo. The offline copy keeps it until the photo is stored, as one that has failed, since closing
 * the app interrupts the upload.
 */
const media: Field<MediaItem | null, 'media'> = {
  name: 'media',
  empty: null,
  build: ({ localPath, ...record }, _held, states) =>
    Object.assign(new MediaItem(states, record), { localPath, status: MediaStatus.Failed }),
  write: (item) =>
    item && item.status !== MediaStatus.Success ? { ...item.toJSON(), localPath: item.localPath } : undefined,
};

/** A message attachment: a photo, a sticker, or a card of a player, club, meet or competition. */
export class ChannelAttachment extends model<ChannelAttachmentRecord, 'media'>()({
  typeId: oneOf('type_id', ChannelAttachmentType.Media as ChannelAttachmentType),
  /** An id or key, always as a string. */
  reference: text('reference'),
  text: text('text'),
  data: resets(plain('data', null as Data | null)),
  media,
}) {
  get isGiphy(): boolean {
    return this.reference.includes(GIPHY_PREFIX);
  }

  /** With a card of something private, the token that opens it. */
  get accessToken(): string | undefined {
    return typeof this.data?.at === 'string' ? this.data.at : undefined;
  }

  /** What is sent as `data`. A card opens what it shows like its sender's link does. */
  get dataToSend(): Data | null {
    const shown = this.referenceModel;
    const at = shown && 'tokenToShare' in shown && shown.tokenToShare;
    return at ? { at } : this.data;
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
