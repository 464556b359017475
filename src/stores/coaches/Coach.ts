import { CoachStatus } from 'contract';
import { model, number, oneOf, plain, text } from '../base';

/** What a player offers as a coach of one sport. */
export class Coach extends model({
  id: number('id'),
  userId: number('user_id'),
  sportId: number('sport_id'),
  communityIds: plain<number[]>('community_ids', []),
  status: oneOf<CoachStatus>('status', CoachStatus.Inactive),
  experience: text('experience'),
  rate: text('rate'),
  notes: text('notes'),
  lastSeen: number('last_seen'),
}) {}
