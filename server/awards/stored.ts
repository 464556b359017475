import { randomUUID } from 'node:crypto';
import {
  AwardSourceType,
  AwardStatus,
  AwardType,
  type AwardRecord,
  type Id,
  type Uuid,
} from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import { collection, type Frozen } from '../core/data/db.ts';
import { links } from '../core/data/links.ts';
import { awardingCompetition, type Holders } from './hooks.ts';

export type Award = Frozen<AwardRecord>;

export const awards = collection<AwardRecord>('awards', {
  indexes: [['competition_id', 'type'], 'community_id', 'reference2_id'],
});

/** The `links` kind from users to their awards. Each link has the time of the award. */
export const AWARD = 'award';

/** There is one award for each podium place, and any number of others. */
export const isPodiumAward = (type: AwardType) =>
  type !== AwardType.CompetitionGeneric && type !== AwardType.ComnunityMonthlyStreetCred;

type New = Pick<AwardRecord, 'type' | 'source_type' | 'community_id' | 'sport_id'> & Partial<AwardRecord>;

export const newAward = (about: New): Award => ({
  id: randomUUID(),
  status: AwardStatus.Enabled,
  image_key: null,
  name: null,
  description: null,
  recipient_type: null,
  recipient_id: null,
  competition_id: null,
  group_id: null,
  reference_id: null,
  reference2_id: null,
  data: null,
  awarded_at: null,
  created_at: clock.now(),
  updated_at: null,
  ...about,
});

/** Who holds an award of a competition. */
export const holdersOf = ({ competition_id, recipient_type, recipient_id }: Award): Holders | null =>
  competition_id == null || recipient_type == null || recipient_id == null
    ? null
    : (awardingCompetition(competition_id)?.holders({ recipient_type, recipient_id }) ?? null);

function holderIds(award: Award): readonly Id[] {
  if (award.status === AwardStatus.Disabled || award.recipient_id == null) return [];
  if (award.competition_id == null) return [Number(award.recipient_id)];
  return holdersOf(award)?.user_ids ?? [];
}

/** Sets the recipient of an automatic podium award: the winner, or nobody while undecided. */
function withWinner(award: Award): Award {
  const { competition_id, source_type, type } = award;
  if (competition_id == null || source_type !== AwardSourceType.System || !isPodiumAward(type)) return award;
  const nobody = { recipient_type: null, recipient_id: null };
  return { ...award, ...(awardingCompetition(competition_id)?.winnerOf(type) ?? nobody) };
}

export function saveAward(wanted: Award): Award {
  const award = withWinner(wanted);
  const before = awards.get(award.id);
  const isNewHolder = before?.awarded_at == null || before.recipient_id !== award.recipient_id;
  const since = isNewHolder ? clock.now() : before.awarded_at;
  const kept = awards.add({ ...award, awarded_at: award.recipient_id == null ? null : since });
  const holders = holderIds(kept).map((user_id) => ({ user_id, status: 1 }));
  links.replace(AWARD, kept.id, holders, since);
  return kept;
}

export function removeAward(id: Uuid): void {
  links.forget(AWARD, id);
  awards.remove(id);
}

export const awardsOf = (competition_id: Uuid): Award[] =>
  awards
    .where({ competition_id })
    .toSorted((a, b) => a.created_at - b.created_at || a.id.localeCompare(b.id));
