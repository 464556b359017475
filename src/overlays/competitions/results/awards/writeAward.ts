import type { AwardRecord } from 'contract';
import stores from '~/stores';
import { Award } from '~/stores/awards';
import type { WriteOptions } from '~/stores/base';

/** Saves changes to the award, or adds a new one. A failure leaves the cached award unchanged. */
export function writeAward(
  competitionId: string,
  award: Award | undefined,
  changes: Partial<AwardRecord>,
  options?: WriteOptions,
) {
  const { awards } = stores.services;
  if (award) return awards.saveAward(competitionId, award.id, changes);
  const competition = stores.states.competitions.getCompetitionById(competitionId);
  const origin = {
    competition_id: competitionId,
    community_id: competition?.communityId,
    group_id: competition?.groupReference?.referenceId,
    sport_id: competition?.sportId,
  };
  return awards.addAward(new Award(stores.states, { ...origin, ...changes }), options);
}
