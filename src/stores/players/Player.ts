import type { PlayerAgeGroup, PlayerGender } from 'contract';
import { model, nullable, number, oneOf, plain, text } from '../base';

interface SportProfile {
  sportId: number;
  ratings?: { dupr?: { duprId: string | null; singles: number | null; doubles: number | null } | null };
}

/** What other people see of a person. */
export class Player extends model({
  userId: number('user_id'),
  name: text('name'),
  imageUrl: nullable(text('image_url')),
  gender: nullable(oneOf<PlayerGender>('gender', 'N')),
  ageGroup: nullable(oneOf<PlayerAgeGroup>('age_group', 'A')),
  sports: plain<SportProfile[]>('sports', []),
}) {}
