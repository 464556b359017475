import { MeetStatus, MeetType } from 'contract';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import type { Meet } from '~/stores/meets';
import { cardAnswers } from '~/components/status/meetAnswers';
import { type PillLook, pillLook } from '~/components/status/pillLook';

/** The user's RSVP status sets the colour of the card's header and the label on its edge. */
export interface CardLook {
  i18nKey?: string;
  head: string;
  label?: string;
}

const PALE_GREEN = '#C5F1D7';
const GRAY = '#c9c9c9';
const notConcerned: CardLook = { head: Colors.LIGHTGRAY };

const lookFrom = ({ i18nKey, color }: PillLook): CardLook => ({
  i18nKey,
  head: color === Colors.GREEN ? PALE_GREEN : Colors.PALEYELLOW,
  label: color,
});
const isIn = (i18nKey: string) => lookFrom(pillLook(i18nKey, Colors.GREEN));

/** The first matching rule wins. */
export function lookOf({ isInClub, status, type, userParticipant: own }: Meet): CardLook {
  if (type === MeetType.Listing)
    return own?.isHost
      ? isIn('meets:listing')
      : { i18nKey: 'meets:listing', head: Colors.LIGHTGRAY, label: GRAY };
  if (status === MeetStatus.Cancelled)
    return { i18nKey: 'meets:cancelled', head: Colors.LIGHTGRAY, label: GRAY };
  if (!own) return isInClub ? lookFrom(pillLook('meets:only_need_rsvp', Colors.YELLOW)) : notConcerned;
  if (own.isHost) return isIn('meets:hosting');
  if (own.isCoach) return isIn('common:coaching');
  if (own.isReferee) return isIn('common:referee');
  const answer = cardAnswers[own.status];
  return answer ? lookFrom(answer) : notConcerned;
}

/** "1.5 hr" to the nearest half hour and never zero; "2 days" to a tenth. */
export function lengthOf({ duration }: Pick<Meet, 'duration'>): string {
  const hours = duration / 3600;
  if (hours >= 24) return i18n.s('datetime:duration_days', { duration: Math.round((hours / 24) * 10) / 10 });
  return `${i18n.decimal(Math.max(0.5, Math.round(hours * 2) / 2))} ${i18n.s('MeetCard:hour')}`;
}

/** The meet is in progress. */
export const isHappening = ({ isPast, startDateTime, states, status }: Meet): boolean =>
  status !== MeetStatus.Cancelled && !isPast && states.app.isPast(startDateTime);
