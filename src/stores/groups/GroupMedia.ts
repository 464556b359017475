import { type ClubMediaRecord, MediaStatus } from 'contract';
import { type Field, flag, model, one, resets, type Wire } from '../base';
import { MediaItem } from '../media';

/** A photo of the club's library, or a cover. */
export class GroupMedia extends model<ClubMediaRecord>()({
  media: one('media', () => MediaItem),
  isCover: resets(flag('is_cover')),
}) {
  /** A bare media record is treated as a library photo. */
  override parseJson(reply?: Wire | null): this {
    return super.parseJson(reply && !('media' in reply) ? { media: reply } : reply);
  }

  /** The upload is in progress or has failed. */
  get isUnsent(): boolean {
    return this.media !== null && this.media.status !== MediaStatus.Success;
  }
}

/** Responses don't include unfinished uploads, so those are kept: covers first in the list, photos last. */
export const pictures = <Name extends string>(
  name: Name,
  waitingFirst: boolean,
): Field<GroupMedia[], Name> => ({
  name,
  empty: [],
  build(records: ClubMediaRecord[], held = [], states) {
    const byId = new Map(held.map((item) => [item.media?.id, item]));
    const stored = records.map(
      (record) => byId.get(record.media.id)?.parseJson(record) ?? new GroupMedia(states, record),
    );
    const waiting = held.filter((item) => item.isUnsent && !stored.includes(item));
    return waitingFirst ? [...waiting, ...stored] : [...stored, ...waiting];
  },
  write: (all) => all.filter((item) => !item.isUnsent).map((item) => item.toJSON()),
});
