import { CompetitionMediaType, COVER_SLOTS } from 'contract';
import { scale } from '~/common/scaling';
import type { Competition, CompetitionMedia } from '~/stores/competitions';

export const COMPETITION_MEDIA_SIZE = { width: scale(350), height: scale(196) };

export const coverIn = ({ media }: Competition, slot: number): CompetitionMedia | undefined =>
  media.find(({ type, sortOrder }) => type !== CompetitionMediaType.Media && sortOrder === slot);

/** Admins see every slot; others the filled ones, or one placeholder. */
export function visibleSlots(competition: Competition): readonly number[] {
  if (competition.isUserAdmin) return COVER_SLOTS;
  const filled = COVER_SLOTS.filter((slot) => coverIn(competition, slot));
  return filled.length ? filled : [1];
}
