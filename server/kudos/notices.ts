/*
 * Words the notifications for people who received kudos and for the leaders of a month, in English
 * and Vietnamese. Each definition turns the data given to notify into a title and a body for
 * either language. Its about function names the subject of the notification and the screen that it
 * opens.
 */
import {
  communitiesById,
  type Id,
  KudoReferenceType,
  type Language,
  NotificationReferenceType,
  type Timeframe,
  UserNotificationKey,
} from '../../contract/index.ts';
import { notice } from '../core/live/notify.ts';
import type { Award } from '../awards/index.ts';
import { dimensionName } from '../core/catalogue.ts';
import type { Activity } from './activities.ts';

const { Competition, Meet } = NotificationReferenceType;

export const gotKudosNotice = notice<{ by: string; activity: Activity; isForHosting: boolean }>({
  key: UserNotificationKey.Kudos,
  en: ({ by, activity: { name }, isForHosting }) => [
    `${by} gave you kudos`,
    isForHosting ? `For hosting ${name}.` : `For your part in ${name}.`,
  ],
  vi: ({ by, activity: { name }, isForHosting }) => [
    `${by} khen bạn`,
    isForHosting ? `Vì bạn đã tổ chức ${name}.` : `Vì những đóng góp của bạn ở ${name}.`,
  ],
  // The type of the activity decides the screen and the context, so meet 5 has the context
  // "meet.5".
  about: ({ activity: { type, id } }) =>
    type === KudoReferenceType.Meet
      ? { type: Meet, id, uri: `/overlays/meet-detail/${id}/kudos`, context: `meet.${id}` }
      : {
          type: Competition,
          id,
          uri: `/overlays/competitions/competition-detail/${id}/results/kudos`,
          context: `competition.${id}`,
        },
});

/**
 * A date without a time is read as midnight UTC. Formatting it in UTC as well keeps "2027-03" from
 * becoming February on a server west of Greenwich.
 */
const monthName = (month: Timeframe, language: Language) =>
  new Date(`${month}-01`).toLocaleString(language, { month: 'long', timeZone: 'UTC' });
/**
 * Falls back to the general name if there is no Vietnamese one, and keeps only what stands before
 * the first comma.
 */
function nameOf(id: Id, language: Language): string {
  const { name, vietnamese } = communitiesById.get(id)!;
  return ((language === 'vi' && vietnamese?.name) || name).split(',')[0]!;
}

/** Several sports may share the name of a strength. */
function strengthsOf(awards: readonly Award[], language: Language): string {
  // For these awards reference_id holds the kudo dimension, as awardMonth stores it. Names are
  // translated and put in lower case before the Set merges them, so Serve, Effort and Serve read
  // "serve and effort".
  const names = awards.map(({ reference_id }) => dimensionName(Number(reference_id), language).toLowerCase());
  return new Intl.ListFormat(language).format(new Set(names));
}

/** One notification for all awards of a month. */
export const bestOfMonthNotice = notice<{
  awards: readonly Award[];
  winner: Id;
  community: Id;
  month: Timeframe;
}>({
  key: UserNotificationKey.Kudos,
  en: ({ awards, community, month }) => [
    'Most street cred of the month!',
    `${monthName(month, 'en')} in ${nameOf(community, 'en')} was yours for ${strengthsOf(awards, 'en')}.`,
  ],
  vi: ({ awards, community, month }) => [
    'Bạn được khen nhiều nhất tháng!',
    `${monthName(month, 'vi')} ở ${nameOf(community, 'vi')}, bạn dẫn đầu về ${strengthsOf(awards, 'vi')}.`,
  ],
  // Opens the first award, so the list must not be empty. awardMonth lists a winner only together
  // with an award.
  about: ({ awards: [first], winner }) => ({
    type: NotificationReferenceType.Player,
    id: winner,
    uri: `/overlays/street-creds/award-showcase/${first!.id}`,
    context: `award.${first!.id}`,
  }),
});
