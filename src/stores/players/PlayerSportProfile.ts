/*
 * Models one player's profile in one sport and converts its nested ratings from the wire format.
 * The profile stores only ids for its sport, positions and level; the getters resolve them through
 * the sports catalogue in storage on each access. They therefore give undefined, or an empty list
 * for positions, while the sport is not found there.
 */
import type { PlayerDUPRRecord, PlayerSportProfileRecord, SportPosition } from 'contract';
import { type Camel, type Field, many, model, nullable, number, one, plain, records } from '../base';
import { Coach } from '../coaches/Coach';
import { PlayerSportAward } from './PlayerSportAward';

type Wire = PlayerSportProfileRecord;

export type PlayerSportProfileDUPR = Camel<PlayerDUPRRecord>;

export interface PlayerSportProfileRatings {
  /** The self-rated level. */
  sportLevelId: number | null;
  /** The external service's ratings; null without a linked account. */
  dupr: PlayerSportProfileDUPR | null;
}

/** 0 also means no rating. */
const rating = (value: unknown): number | null => Number(value) || null;

/**
 * Each score passes through rating, so "3.75" becomes 3.75, while 0, null or text that is not a
 * number becomes null. The id and the update time are copied unchanged.
 */
const duprOf = (dupr: PlayerDUPRRecord): PlayerSportProfileDUPR => ({
  duprId: dupr.dupr_id,
  singles: rating(dupr.singles),
  doubles: rating(dupr.doubles),
  singlesReliabilityScore: rating(dupr.singles_reliability_score),
  doublesReliabilityScore: rating(dupr.doubles_reliability_score),
  updatedAt: dupr.updated_at,
});

const ratings: Field<PlayerSportProfileRatings, 'ratings'> = {
  name: 'ratings',
  empty: { sportLevelId: null, dupr: null },
  // A level id of 0 is kept, since ?? replaces only null and undefined. A missing dupr record
  // becomes null as a whole.
  from: ({ sport_level_id, dupr }: Wire['ratings']) => ({
    sportLevelId: sport_level_id ?? null,
    dupr: dupr ? duprOf(dupr) : null,
  }),
};

/** A player's profile for one sport. */
export class PlayerSportProfile extends model<PlayerSportProfileRecord>()({
  sportId: number('sport_id'),
  sportPositionIds: plain('sport_position_ids', [] as readonly number[]),
  ratings,
  coachProfile: nullable(one('coach_profile', () => Coach)),
  /** The skills that the player has received kudos for, best first. */
  skills: records<Wire['skills'][number], 'skills'>('skills'),
  /** The latest first. */
  trophies: many('trophies', () => PlayerSportAward, 'award_id'),
  numMatches: number('num_matches'),
  numActivities: number('num_activities'),
  numAwards: number('num_awards'),
}) {
  get sport() {
    return this.storage.sports.getSportById(this.sportId);
  }

  /** In the order of the catalogue. */
  get sportPositions(): SportPosition[] {
    // Filtering the catalogue, not the ids, sets the order: positions 1, 2, 3 with the ids [3, 1]
    // give 1, then 3. Ids that the catalogue lacks are dropped.
    return this.sport?.positions.filter(({ id }) => this.sportPositionIds.includes(id)) ?? [];
  }

  get sportLevel() {
    return this.sport?.levels.find(({ id }) => id === this.ratings.sportLevelId);
  }
}
