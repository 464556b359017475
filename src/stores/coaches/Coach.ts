import { type CoachRecord, CoachStatus } from 'contract';
import { clearable, listOf, model, number, oneOf, plain, text } from '../base';
import { CoachMedia } from './CoachMedia';

/** A player's coach profile for one sport. */
export class Coach extends model<CoachRecord>()({
  /** 0 until it has been saved. */
  id: number('id'),
  userId: number('user_id'),
  sportId: number('sport_id'),
  communityIds: plain('community_ids', [] as readonly number[]),
  status: oneOf('status', CoachStatus.Inactive as CoachStatus),
  experience: clearable(text('experience')),
  rate: clearable(text('rate')),
  notes: clearable(text('notes')),
  media: listOf('media', () => CoachMedia),
  lastSeen: number('last_seen'),
}) {
  get sport() {
    return this.storage.sports.getSportById(this.sportId);
  }

  get user() {
    return this.states.players.getByUserId(this.userId);
  }
}
