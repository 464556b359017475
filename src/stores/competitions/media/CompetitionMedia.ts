import { type CompetitionMediaRecord, CompetitionMediaStatus, type CompetitionMediaType } from 'contract';
import { type Field, model, nullable, number, one, oneOf, resets, type Wire } from '../../base';
import { MediaItem } from '../../media/MediaItem';

/** A number that is sent as a string. */
const status: Field<CompetitionMediaStatus, 'status'> = {
  name: 'status',
  empty: CompetitionMediaStatus.Normal,
  from: Number as (wire: string) => CompetitionMediaStatus,
  write: String,
};

/** A cover or a highlight of a competition. */
export class CompetitionMedia extends model<CompetitionMediaRecord>()({
  /** Whether it is saved or still uploading. */
  status: resets(status),
  type: nullable(oneOf('type', 1 as CompetitionMediaType)),
  /** The slot of a cover, from 1. */
  sortOrder: nullable(number('sort_order')),
  media: one('media', () => MediaItem) as Field<MediaItem, 'media'>,
}) {
  override parseJson(wire?: Wire | null): this {
    return super.parseJson({ media: {}, ...wire });
  }

  get isUploading(): boolean {
    return this.status !== CompetitionMediaStatus.Normal;
  }
}

/** Uploads in progress survive a reload, and are omitted from the offline copy. */
export const competitionMedia: Field<readonly CompetitionMedia[], 'media'> = {
  name: 'media',
  empty: [],
  build(wire: Wire[], held = [], states) {
    const ids = new Set(wire.map((record) => record.media?.id));
    const onTheirWay = held.filter((item) => item.isUploading && !ids.has(item.media.id));
    return [...onTheirWay, ...wire.map((record) => new CompetitionMedia(states, record))];
  },
  write: (all) => all.filter((item) => !item.isUploading).map((item) => item.toJSON()),
};
