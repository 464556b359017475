import { type ClubMediaRecord, MediaStatus } from 'contract';
import { type Field, flag, model, one, resets, type Wire } from '../base';
import { MediaItem } from '../media';

/** A photo of the club's library, or a cover. */
export class GroupMedia extends model<ClubMediaRecord>()({
  media: one('media', () => MediaItem),
  isCover: resets(flag('is_cover')),
}) {
  /** A bare picture is a photo of the library. */
  override parseJson(reply?: Wire | null): this {
    return super.parseJson(reply && !('media' in reply) ? { media: reply } : reply);
  }

  /** The picture is on this device only: under way, or stuck. */
  get isUnsent(): boolean {
    return this.media !== null && this.media.status !== MediaStatus.Success;
  }
}

/** A reply says nothing of the pictures that are still being uploaded, so they stay: covers in front, photos behind. */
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
