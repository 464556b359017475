import { AwardStatus, AwardType } from 'contract';
import type { Award } from '~/stores/awards';
import type { Competition } from '~/stores/competitions';
import { findRecipient, type Recipient } from './recipients';

const { CompetitionFirstPlace, CompetitionSecondPlace, CompetitionThirdPlace, CompetitionCoThirdPlace } =
  AwardType;

/** In display order. `rank` counts from 0. */
export const PLACES = [
  { type: CompetitionFirstPlace, key: 'first', rank: 0 },
  { type: CompetitionCoThirdPlace, key: 'third', rank: 2 },
  { type: CompetitionSecondPlace, key: 'second', rank: 1 },
  { type: CompetitionThirdPlace, key: 'third', rank: 2 },
] as const;

export type PodiumPlace = (typeof PLACES)[number] & {
  award: Award | undefined;
  winner: Recipient | undefined;
  isDisabled: boolean;
};

/** The places that the user sees: disabled ones only as an organiser, a shared third only once somebody has it. */
export const podiumOf = (competition: Competition): PodiumPlace[] =>
  PLACES.map((place) => {
    const award = competition.awards.find(({ type }) => type === place.type);
    const winner = findRecipient(competition, award?.recipientId);
    return { ...place, award, winner, isDisabled: award?.status === AwardStatus.Disabled };
  }).filter(
    ({ type, winner, isDisabled }) =>
      (competition.isUserAdmin || !isDisabled) && (type !== CompetitionCoThirdPlace || winner),
  );
