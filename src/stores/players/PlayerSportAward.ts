import {
  AwardRecipientType,
  AwardType,
  PlayerAwardContextType,
  type StatLineEntry,
  type TrophyRecord,
} from 'contract';
import i18n from '~/common/i18n';
import { formatDateFromUnix } from '~/common/time';
import { type Camel, type Field, model, nullable, number, oneOf, records, text } from '../base';

const statLine: Field<readonly Camel<StatLineEntry>[], 'stat_line'> = records<StatLineEntry, 'stat_line'>(
  'stat_line',
);

/** A trophy on a player's sport profile, with the names of its giver and recipient. */
export class PlayerSportAward extends model<TrophyRecord>()({
  contextType: oneOf('context_type', PlayerAwardContextType.Community as PlayerAwardContextType),
  /** A number, or a string for a competition. */
  contextId: oneOf('context_id', 0 as number | string),
  contextName: text('context_name'),
  sportId: number('sport_id'),
  awardId: text('award_id'),
  awardType: oneOf('award_type', AwardType.CompetitionGeneric as AwardType),
  awardName: text('award_name'),
  awardImageKey: nullable(text('award_image_key')),
  awardedAt: number('awarded_at'),
  recipientType: oneOf('recipient_type', AwardRecipientType.User as AwardRecipientType),
  recipientName: text('recipient_name'),
  recipientImageUrl: nullable(text('recipient_image_url')),
  /** For street cred awards: what it was awarded for. */
  referenceId: nullable(oneOf('reference_id', 0 as number | string)),
  /** For street cred awards: the month, such as "2027-03". */
  reference2Id: nullable(text('reference2_id')),
  statLine,
}) {
  /** The trophy's display texts. */
  get ui() {
    const texts = {
      name: this.awardName,
      context: this.contextName,
      subcontext: this.recipientName,
      awardedMonth: formatDateFromUnix(this.awardedAt, undefined, 'MMM'),
      awardedYear: formatDateFromUnix(this.awardedAt, undefined, 'YYYY'),
    };
    if (this.awardType !== AwardType.ComnunityMonthlyStreetCred) return texts;
    const town = this.storage.communities.getById(Number(this.contextId));
    const firstDay = Date.parse(`${this.reference2Id}-01`) / 1000;
    // The award for a month is given on the first day of the next one, which may be in another year.
    const month = firstDay && {
      awardedMonth: formatDateFromUnix(firstDay, 'UTC', 'MMM'),
      awardedYear: formatDateFromUnix(firstDay, 'UTC', 'YYYY'),
    };
    return {
      ...texts,
      name: this.praisedFor ?? texts.name,
      context: i18n.s('PlayerSportProfilesOverlay:most_street_cred'),
      // The server sends the town's English name.
      subcontext: town ? town.name.split(',')[0]! : this.contextName,
      ...month,
    };
  }

  private get praisedFor(): string | undefined {
    const sport = this.storage.sports.getSportById(this.sportId);
    const dimension = sport?.kudo_dimensions.find(({ id }) => id === Number(this.referenceId));
    return dimension && i18n.s(`sports:${sport!.key}.kudo_dimensions.${dimension.key}`);
  }
}
