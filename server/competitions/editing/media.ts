import {
  CompetitionMediaType,
  COVER_SLOTS,
  MOST_PICTURES,
  type CompetitionMediaRecord,
  type MediaItemRecord,
} from '../../../contract/index.ts';
import type { Call } from '../../core/http/call.ts';
import { clock } from '../../core/clock.ts';
import { conflict, invalid } from '../../core/http/errors.ts';
import { oneOf } from '../../core/http/input.ts';
import { need } from '../../core/auth/permissions.ts';
import { media } from '../../media/index.ts';
import { administeredCompetition } from '../access.ts';
import { mediaRecords } from '../records.ts';
import { competitions, type Competition } from '../stored.ts';
import { publishCompetition } from '../live.ts';

const { Media, PrimaryCover } = CompetitionMediaType;

export const pictureRecords = (competition: Competition): { media: MediaItemRecord[] } => ({
  media: mediaRecords(competition).map((each) => each.media),
});

/** Attaches a picture as a highlight, or as a cover that replaces the one in its slot. */
export function attachPicture(call: Call): CompetitionMediaRecord {
  const competition = administeredCompetition(call);
  const id = call.param('media');
  const picture = media.get(id);
  if (!picture) throw invalid();
  const held = competition.media.find((each) => each.id === id);
  if (!held && competition.media.length >= MOST_PICTURES) throw conflict('too_many_pictures');
  need(held != null || picture.created_by === call.viewer.id);
  const type = oneOf(CompetitionMediaType, call.input.integer('type'));
  const slot = call.input.integer('sort_order') ?? (type === PrimaryCover ? 1 : null);
  if (type !== Media && (slot == null || !COVER_SLOTS.includes(slot))) throw invalid();
  const sort_order = type === Media ? null : slot;
  const others = competition.media.filter(
    (each) => each.id !== id && (type === Media || each.sort_order !== sort_order),
  );
  const created = { created_at: held?.created_at ?? clock.now(), created_by: picture.created_by };
  const entry = { id, type, sort_order, ...created };
  const saved = competitions.patch(competition.id, { media: [entry, ...others] });
  publishCompetition(saved, []);
  return mediaRecords(saved).find((each) => each.media.id === id)!;
}

/** Does nothing if the picture has already been replaced. */
export function detachPicture(call: Call): void {
  const competition = administeredCompetition(call);
  const kept = competition.media.filter(({ id }) => id !== call.param('media'));
  if (kept.length < competition.media.length)
    publishCompetition(competitions.patch(competition.id, { media: kept }), []);
}
