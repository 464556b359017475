import { type NotificationRecord, NotificationReferenceType } from 'contract';
import { flag, model, number, oneOf, text, type Field } from '../base';
import type { Competition } from '../competitions';
import type { Group } from '../groups';
import type { Meet } from '../meets';
import type { Player } from '../players';

const {
  Competition: OfCompetition,
  Group: OfClub,
  Meet: OfMeet,
  Player: OfPlayer,
} = NotificationReferenceType;

const referenceId: Field<string, 'reference_id'> = { name: 'reference_id', empty: '', from: String };

/** An entry of the user's notification list. */
export class Notification extends model<NotificationRecord>()({
  id: text('id'),
  title: text('title'),
  body: text('body'),
  read: flag('read'),
  timestamp: number('timestamp'),
  /** Routes to open, joined by ";". */
  uri: text('uri'),
  referenceType: oneOf('reference_type', NotificationReferenceType.Content as NotificationReferenceType),
  referenceId,
}) {
  /** What it is about, if that is cached. */
  get reference(): Player | Meet | Group | Competition | null {
    const { competitions, groups, meets, players } = this.states;
    switch (this.referenceType) {
      case OfPlayer:
        return players.getByUserId(this.referenceId);
      case OfMeet:
        return meets.getByMeetId(this.referenceId) ?? null;
      case OfClub:
        return groups.getByGroupId(Number(this.referenceId)) ?? null;
      case OfCompetition:
        return competitions.getCompetitionById(this.referenceId) ?? null;
      default:
        return null;
    }
  }
}
