import { type MeetMediaOrigin, MeetMediaStatus } from 'contract';
import { type Field, local, model, nullable, oneOf, one, text, type Wire } from '../../base';
import { MediaItem } from '../../media/MediaItem';

/** A picture of a meet. */
export class MeetMedia extends model({
  /** How the picture stands in a grid. */
  status: local<MeetMediaStatus>('status', MeetMediaStatus.Normal),
  /** Posted on the page of the meet, or in its chat. */
  origin: nullable(oneOf<MeetMediaOrigin>('origin', 1)),
  media: one('media', () => MediaItem),
  /** Names an item that is still being added. */
  clientTrackerId: nullable(text('clientTrackerId')),
}) {}

export const meetMedia: Field<readonly MeetMedia[]> = {
  name: 'media',
  empty: [],
  build: (wire: Wire[], _, states) => wire.map((record) => new MeetMedia(states, record)),
  write: (all) => all.map((item) => item.toJSON()),
};
