import { type CoachMediaRecord, CoachMediaStatus } from 'contract';
import { local, model, one, resets } from '../base';
import { MediaItem } from '../media/MediaItem';

/** A photo of a coach's profile. */
export class CoachMedia extends model<CoachMediaRecord>()({
  /** A photo that is on its way, or about to give way to another, shows a placeholder on this device. */
  status: resets(local<CoachMediaStatus>('status', CoachMediaStatus.Normal)),
  media: one('media', () => MediaItem),
}) {}
