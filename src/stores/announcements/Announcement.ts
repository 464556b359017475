import { type AnnouncementRecord, AnnouncementType, type KudosAnnouncementRecord } from 'contract';
import { type Field, many, model, number, numeric, oneOf, one, plain, text } from '../base';
import type { Player } from '../players';

/** How many kudos the user received in one dimension. */
export class AnnouncementDataKudo extends model<KudosAnnouncementRecord['data']['kudos'][number]>()({
  kudoDimensionId: numeric('kudo_dimension_id'),
  count: number('count'),
}) {
  get kudoDimension() {
    return this.storage.sports.getKudoDimensionById(this.kudoDimensionId);
  }
}

export class AnnouncementData extends model<AnnouncementRecord['data']>()({
  sportId: number('sport_id'),
  /** Who gave the kudos. */
  sourceUserIds: plain('source_user_ids', [] as readonly number[]),
  /** The name of the activity. */
  contextName: text('context_name'),
  kudos: many('kudos', () => AnnouncementDataKudo, 'kudo_dimension_id'),
}) {
  get sport() {
    return this.storage.sports.getSportById(this.sportId);
  }

  get sourceUsers(): Player[] {
    return this.states.players.getByUserIds(this.sourceUserIds);
  }
}

/** Meet ids arrive as numbers. */
const reference2Id: Field<string, 'reference2_id'> = { name: 'reference2_id', empty: '', from: String };

/** A message for one user, which the server keeps until the app has shown it. */
export class Announcement extends model<AnnouncementRecord>()({
  id: text('id'),
  userId: number('user_id'),
  timestamp: number('timestamp'),
  type: oneOf('type', AnnouncementType.KudoReceived as AnnouncementType),
  /** For kudos: a `KudoReferenceType` (meet or competition), as a string. */
  referenceId: text('reference_id'),
  /** For kudos: the id of the meet or competition. */
  reference2Id,
  data: one('data', () => AnnouncementData),
}) {}
