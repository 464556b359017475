import { AwardRecipientType, AwardType, PlayerAwardContextType, type StatLineEntry } from 'contract';
import i18n from '~/common/i18n';
import { formatDateFromUnix } from '~/common/time';
import { type Camel, type Field, model, nullable, number, oneOf, records, text } from '../base';

const statLine: Field<readonly Camel<StatLineEntry>[]> = records<StatLineEntry>('stat_line');

/** A trophy on somebody's sport profile, with the names of those who gave and got it. */
export class PlayerSportAward extends model({
  contextType: oneOf<PlayerAwardContextType>('context_type', PlayerAwardContextType.Community),
  /** A number, or the text of a competition's id. */
  contextId: oneOf<number | string>('context_id', 0),
  contextName: text('context_name'),
  sportId: number('sport_id'),
  awardId: text('award_id'),
  awardType: oneOf<AwardType>('award_type', AwardType.CompetitionGeneric),
  awardName: text('award_name'),
  awardImageKey: nullable(text('award_image_key')),
  awardedAt: number('awarded_at'),
  recipientType: oneOf<AwardRecipientType>('recipient_type', AwardRecipientType.User),
  recipientName: text('recipient_name'),
  recipientImageUrl: nullable(text('recipient_image_url')),
  /** Of a month's street cred: what it was for … */
  referenceId: nullable(oneOf<number | string>('reference_id', 0)),
  /** … and the month, such as "2027-03". */
  reference2Id: nullable(text('reference2_id')),
  statLine,
}) {
  /** The texts by which the trophy shows. */
  get ui() {
    const texts = {
      name: this.awardName,
      context: this.contextName,
      subcontext: this.recipientName,
      awardedMonth: formatDateFromUnix(this.awardedAt, undefined, 'MMM'),
      awardedYear: formatDateFromUnix(this.awardedAt, undefined, 'YYYY'),
    };
    if (this.awardType !== AwardType.ComnunityMonthlyStreetCred) return texts;
    const firstDay = Date.parse(`${this.reference2Id}-01`) / 1000;
    return {
      ...texts,
      name: this.praisedFor ?? texts.name,
      context: i18n.s('PlayerSportProfilesOverlay:most_street_cred'),
      subcontext: this.contextName,
      awardedMonth: firstDay ? formatDateFromUnix(firstDay, 'UTC', 'MMM') : texts.awardedMonth,
    };
  }

  private get praisedFor(): string | undefined {
    const sport = this.storage.sports.getSportById(this.sportId);
    const dimension = sport?.kudo_dimensions.find(({ id }) => id === Number(this.referenceId));
    return dimension && i18n.s(`sports:${sport!.key}.kudo_dimensions.${dimension.key}`);
  }
}
