import type { DUPRRatingRecord } from 'contract';
import { type Field, model, nullable, number, resets, text } from '../base';

/** In percent. 0 means unknown and becomes null. */
const reliability = <Name extends string>(name: Name): Field<number | null, Name> =>
  resets({ name, empty: null, from: (percent: number) => percent || null });

/** The ratings of a user with a linked account. */
export class DUPRRating extends model<DUPRRatingRecord>()({
  userId: number('user_id'),
  /** Null without a linked account. */
  duprId: nullable(text('dupr_id')),
  singles: nullable(number('singles')),
  doubles: nullable(number('doubles')),
  singlesReliabilityScore: reliability('singles_reliability_score'),
  doublesReliabilityScore: reliability('doubles_reliability_score'),
}) {}
