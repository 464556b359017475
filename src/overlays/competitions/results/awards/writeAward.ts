import type { AwardRecord } from 'contract';
import stores from '~/stores';
import { Award } from '~/stores/awards';

/**
 * Saves changes to a copy of the award, or adds a new one, so that a failure leaves the cached award
 * unchanged.
 */
export function writeAward(competitionId: string, award: Award | undefined, changes: Partial<AwardRecord>) {
  const { awards } = stores.services;
  const copy = new Award(stores.states, { ...award?.toJSON(), competition_id: competitionId, ...changes });
  return award ? awards.saveAward(competitionId, award.id, copy) : awards.addAward(copy);
}
