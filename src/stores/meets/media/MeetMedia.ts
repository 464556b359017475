import { type MeetMediaOrigin, type MeetMediaRecord, MeetMediaStatus } from 'contract';
import { type Field, local, model, nullable, oneOf, one, text, type Wire } from '../../base';
import { MediaItem } from '../../media/MediaItem';

/** A picture of a meet. */
export class MeetMedia extends model<MeetMediaRecord, 'clientTrackerId'>()({
  /** The image's client-side status in the grid. */
  status: local<MeetMediaStatus>('status', MeetMediaStatus.Normal),
  /** Posted on the page of the meet, or in its chat. */
  origin: nullable(oneOf('origin', 1 as MeetMediaOrigin)),
  media: one('media', () => MediaItem),
  /** Identifies an item that is still being added. */
  clientTrackerId: nullable(text('clientTrackerId')),
}) {}

export const meetMedia: Field<readonly MeetMedia[], 'media'> = {
  name: 'media',
  empty: [],
  build: (wire: Wire[], _, states) => wire.map((record) => new MeetMedia(states, record)),
  write: (all) => all.map((item) => item.toJSON()),
};
