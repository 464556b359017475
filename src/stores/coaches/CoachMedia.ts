import { type CoachMediaRecord, CoachMediaStatus } from 'contract';
import { local, model, one, resets } from '../base';
import { MediaItem } from '../media/MediaItem';

/** A photo of a coach's profile. */
export class CoachMedia extends model<CoachMediaRecord>()({
  /** Client-only: a photo that is being uploaded or replaced shows a placeholder. */
  status: resets(local<CoachMediaStatus>('status', CoachMediaStatus.Normal)),
  media: one('media', () => MediaItem),
}) {}
