import type { AwardRecord } from 'contract';
import stores from '~/stores';
import { Award } from '~/stores/awards';

/**
 * Saves changes to a copy of the award, or adds a new one, so that a failure leaves the cached award
 * unchanged.
 */
export function writeAward(competitionId: string, award: Award | undefined, changes: Partial<AwardRecord>) {
  const { awards } = stores.services;
  const competition = stores.states.competitions.getCompetitionById(competitionId);
  const origin = {
    competition_id: competitionId,
    community_id: competition?.communityId,
    group_id: competition?.groupReference?.referenceId,
    sport_id: competition?.sportId,
  };
  const copy = new Award(stores.states, { ...award?.toJSON(), ...origin, ...changes });
  return award ? awards.saveAward(competitionId, award.id, copy) : awards.addAward(copy);
}
