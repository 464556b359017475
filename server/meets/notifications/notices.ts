import {
  communitiesById,
  firstNameIn,
  MeetFeeType,
  NotificationReferenceType,
  UserNotificationKey,
  type Language,
  type Seconds,
  type Sport,
} from '../../../contract/index.ts';
import { sportName } from '../../core/catalogue.ts';
import { notice, type Notice } from '../../core/live/notify.ts';
import { moneyText } from '../../core/money.ts';
import { dayText, timeText } from '../../core/dates.ts';
import { planWords, type PlanNews } from '../../core/live/planWords.ts';
import { startFor } from '../rules/times.ts';
import type { Entry, Meet } from '../stored.ts';

export interface AboutMeet {
  id: number;
  meet: string;
  start: Seconds;
  zone: string;
  /** For how many more weeks it repeats. "all" for a weekly schedule. */
  weeks?: number | 'all';
  /** The other weeks have the schedule's time. */
  isMoved?: boolean;
}

/** With the start of whoever has this entry. */
export const aboutMeet = (meet: Meet, entry?: Pick<Entry, 'slot'>): AboutMeet => ({
  id: meet.id,
  meet: meet.name ?? '',
  start: startFor(meet, entry?.slot ?? null),
  zone: communitiesById.get(meet.community_id)!.timezone,
});

const about =
  (tab = '') =>
  ({ id }: { id: number }) => ({
    type: NotificationReferenceType.Meet,
    id,
    uri: `/overlays/meet-detail/${id}${tab}`,
    context: `meet.${id}`,
  });

const { Activities, Essential } = UserNotificationKey;

function startText({ start, zone, weeks = 0, isMoved }: AboutMeet, language: Language): string {
  const at = timeText(start, zone, language);
  if (!weeks) return at;
  if (isMoved)
    return language === 'vi'
      ? `${at} và các tuần sau đó theo lịch thường lệ`
      : `${at} and at the usual time every week after`;
  if (weeks === 'all') return language === 'vi' ? `${at} và các tuần sau đó` : `${at} and every week after`;
  return language === 'vi'
    ? `${at} và ${weeks} tuần sau đó`
    : `${at} and ${weeks} more ${weeks === 1 ? 'week' : 'weeks'}`;
}

/** Declares a meet notification. Both languages receive the same data and the formatted start time. */
function plain<Data extends AboutMeet>(
  key: UserNotificationKey,
  en: (data: Data, when: string) => readonly [string, string],
  vi: (data: Data, when: string) => readonly [string, string],
  tab?: string,
): Notice<Data> {
  return notice<Data>({
    key,
    en: (data) => en(data, startText(data, 'en')),
    vi: (data) => vi(data, startText(data, 'vi')),
    about: about(tab),
  });
}

type By = AboutMeet & { by: string };

/** With `guest`, the notification is about the guest whom a player brings. The name may be empty. */
type OfGuest = AboutMeet & { guest: string };
type OfPlayer = By & Partial<OfGuest>;

const who = ({ by, guest }: OfPlayer) => {
  if (guest === undefined) return { en: by, vi: by };
  return guest
    ? { en: `${guest} (${by}'s +1)`, vi: `${guest} (đi cùng ${by})` }
    : { en: `${by}'s +1`, vi: `Người đi cùng ${by}` };
};

export const MEET_ROLES = ['is_host', 'is_coach', 'is_referee'] as const;
export type MeetRole = (typeof MEET_ROLES)[number];
/** `hasLostSpot` if they no longer play. */
type OfRole = AboutMeet & { role: MeetRole; hasLostSpot: boolean };

const INVITATIONS = {
  player: { en: 'invited you to play', vi: 'rủ bạn đi chơi' },
  is_host: { en: 'invited you to host', vi: 'mời bạn cùng tổ chức' },
  is_coach: { en: 'invited you to coach', vi: 'mời bạn làm huấn luyện viên' },
  is_referee: { en: 'invited you to referee', vi: 'mời bạn làm trọng tài' },
} as const satisfies Record<MeetRole | 'player', Record<Language, string>>;

export const invitedToMeetNotice = plain<By & { role?: MeetRole }>(
  Activities,
  ({ by, meet, role, weeks }, at) => [
    `${by} ${INVITATIONS[role ?? 'player'].en}`,
    `${meet}, ${at}. ${weeks ? 'Answer for each week.' : 'Are you in?'}`,
  ],
  ({ by, meet, role, weeks }, at) => [
    `${by} ${INVITATIONS[role ?? 'player'].vi}`,
    `${meet}, ${at}. ${weeks ? 'Bạn trả lời cho từng tuần nhé.' : 'Bạn tham gia nhé?'}`,
  ],
);

/** Players see the payment methods of whoever collects the fees. */
const paymentText = (isInvited = false) => ({
  en: `${isInvited ? 'Once you accept, its' : 'Its'} players can see your payment methods.`,
  vi: isInvited
    ? 'Khi bạn nhận lời, người chơi sẽ thấy cách trả tiền cho bạn.'
    : 'Người chơi xem được cách trả tiền cho bạn.',
});

/** For a new host who also collects the fees from now on. */
const collectingText = ({ collects }: { collects?: boolean }) =>
  collects
    ? {
        en: ` You also collect the fees. ${paymentText().en}`,
        vi: ` Bạn cũng là người thu tiền. ${paymentText().vi}`,
      }
    : { en: '', vi: '' };

const ROLES = {
  is_host: { en: 'hosting', vi: 'người tổ chức' },
  is_coach: { en: 'coaching', vi: 'huấn luyện viên của' },
  is_referee: { en: 'refereeing', vi: 'trọng tài của' },
} as const satisfies Record<MeetRole, Record<Language, string>>;

const LOST_SPOT = { en: 'You no longer have a spot to play.', vi: 'Bạn không còn chỗ chơi nữa.' };

export const newRoleNotice = plain<OfRole & { collects?: boolean }>(
  Essential,
  ({ meet, role, hasLostSpot, ...more }, at) => [
    `You're ${ROLES[role].en} ${meet}`,
    `It starts ${at}.${hasLostSpot ? ` ${LOST_SPOT.en}` : ''}${collectingText(more).en}`,
  ],
  ({ meet, role, hasLostSpot, ...more }, at) => [
    `Bạn là ${ROLES[role].vi} ${meet}`,
    `Bắt đầu lúc ${at}.${hasLostSpot ? ` ${LOST_SPOT.vi}` : ''}${collectingText(more).vi}`,
  ],
);

export const lostRoleNotice = plain<OfRole>(
  Essential,
  ({ meet, role, hasLostSpot }, at) => [
    `You're no longer ${ROLES[role].en} ${meet}`,
    hasLostSpot ? `${at}. ${LOST_SPOT.en}` : at,
  ],
  ({ meet, role, hasLostSpot }, at) => [
    `Bạn không còn là ${ROLES[role].vi} ${meet}`,
    hasLostSpot ? `${at}. ${LOST_SPOT.vi}` : at,
  ],
);

export const tookOverMeetNotice = plain<AboutMeet & { collects: boolean }>(
  Essential,
  ({ meet, ...more }, at) => [
    `You're hosting ${meet}`,
    `${at}. Its last host has left, so it's yours now.${collectingText(more).en}`,
  ],
  ({ meet, ...more }, at) => [
    `Bạn là người tổ chức ${meet}`,
    `${at}. Người tổ chức trước đã rời đi, nên nhờ bạn lo tiếp nhé.${collectingText(more).vi}`,
  ],
);

/** Nobody signs up for a listing in the app. */
export const newClubMeetNotice = plain<AboutMeet & { club: string; isListing: boolean; isFull: boolean }>(
  Activities,
  ({ club, meet, isListing, isFull, weeks }, at) => {
    const saveSpot = weeks ? 'Save your spot for each week.' : 'Save your spot.';
    const signUp = isFull ? "It's full right now, but a spot may open up." : saveSpot;
    return [`New in ${club}`, `${meet}, ${at}. ${isListing ? 'Check with the club before you go.' : signUp}`];
  },
  ({ club, meet, isListing, isFull, weeks }, at) => {
    const saveSpot = weeks ? 'Bạn giữ chỗ cho từng tuần nhé.' : 'Giữ chỗ ngay nhé.';
    const signUp = isFull ? 'Hiện đã đủ người, nhưng có thể sẽ có chỗ trống.' : saveSpot;
    return [
      `${club} có buổi chơi mới`,
      `${meet}, ${at}. ${isListing ? 'Bạn hỏi CLB trước khi đến nhé.' : signUp}`,
    ];
  },
);

/** The host sees a preview of it (`PromoteMeetOverlay`). */
export const promotedMeetNotice = plain<By & { open: number; sport: Sport; place: string | null }>(
  Activities,
  ({ by, meet, open, sport, place }, at) => [
    `${sportName(sport, 'en')}: ${meet}`,
    `${firstNameIn(by, 'en')} is looking for ${open === 1 ? '1 more player' : `${open} more players`}: ${at}, ${place ?? 'location to be decided'}.`,
  ],
  ({ by, meet, open, sport, place }, at) => [
    `${sportName(sport, 'vi')}: ${meet}`,
    `${firstNameIn(by, 'vi')} đang tìm thêm ${open} người chơi: ${at}, ${place ?? 'địa điểm sẽ báo sau'}.`,
  ],
);

export const joinedMeetNotice = plain<OfPlayer>(
  Activities,
  (data, at) => [`${who(data).en} is playing`, `${data.meet}, ${at}`],
  (data, at) => [`${who(data).vi} sẽ tham gia`, `${data.meet}, ${at}`],
  '/participants',
);

/** The same to those who count on this player, such as the coach if nobody else plays. */
export const essentialJoinedNotice = { ...joinedMeetNotice, key: Essential };

/** `others` who want to join too are only counted. */
export const askedToJoinMeetNotice = plain<OfPlayer & { others?: number }>(
  Activities,
  ({ others, ...data }, at) => [
    `${who(data).en} ${others ? `and ${others} more want` : 'wants'} to join`,
    `${data.meet}, ${at}. Let them in?`,
  ],
  ({ others, ...data }, at) => [
    `${who(data).vi}${others ? ` và ${others} người khác` : ''} xin tham gia`,
    `${data.meet}, ${at}. Bạn duyệt nhé?`,
  ],
  '/participants',
);

/** Somebody has accepted a role, in which they don't play. */
export const acceptedRoleNotice = plain<By>(
  Activities,
  ({ by, meet }, at) => [`${by} is coming`, `${meet}, ${at}`],
  ({ by, meet }, at) => [`${by} sẽ đến`, `${meet}, ${at}`],
  '/participants',
);

/** The spot of a player who leaves: somebody else has it already, or waits until a host gives it to them. */
const SPOTS = {
  filled: { en: "It's still full.", vi: 'Buổi chơi vẫn đủ người.' },
  awaited: { en: 'Someone is waiting for a spot.', vi: 'Có người đang chờ chỗ.' },
};

export const leftMeetNotice = plain<OfPlayer & { spot?: keyof typeof SPOTS }>(
  Activities,
  ({ spot, ...data }, at) => [
    `${who(data).en} can't make it`,
    `${data.meet}, ${at}${spot ? `. ${SPOTS[spot].en}` : ''}`,
  ],
  ({ spot, ...data }, at) => [
    `${who(data).vi} không tham gia được`,
    `${data.meet}, ${at}${spot ? `. ${SPOTS[spot].vi}` : ''}`,
  ],
  '/participants',
);

/** The same of a coach, or to those who count on this player. They would come in vain, also if they have blocked them. */
export const essentialLeftNotice = { ...leftMeetNotice, key: Essential };

export const gotSpotNotice = plain<AboutMeet>(
  Essential,
  ({ meet }, at) => [`You're in!`, `You have a spot at ${meet}, ${at}.`],
  ({ meet }, at) => ['Bạn đã có chỗ!', `Hẹn gặp bạn ở ${meet}, ${at}.`],
);

/** To golfers who wait for another tee time. */
export const openedTeeTimeNotice = plain<AboutMeet>(
  Essential,
  ({ meet }, at) => ['A spot opened at another time', `${meet}, ${at}. Want to play then?`],
  ({ meet }, at) => ['Có chỗ trống ở giờ khác', `${meet}, ${at}. Bạn chơi giờ này nhé?`],
  '?popup=tee-time',
);

export const guestGotSpotNotice = plain<OfGuest>(
  Essential,
  ({ guest, meet }, at) => [`${guest || 'Your guest'} is in!`, `Your guest has a spot at ${meet}, ${at}.`],
  ({ guest, meet }, at) => [`${guest || 'Người đi cùng bạn'} đã có chỗ!`, `${meet}, ${at}`],
);

type Waiting = { isOnHold: boolean; isFilledByHost: boolean };

const waitingState = ({ isOnHold }: Waiting) =>
  isOnHold
    ? { en: 'on hold', vi: 'đang chờ xếp chỗ' }
    : { en: 'on the waitlist', vi: 'đang trong danh sách chờ' };

const waitingText = ({ isFilledByHost }: Waiting) =>
  isFilledByHost
    ? { en: 'The host will let you know.', vi: 'Người tổ chức sẽ báo cho bạn.' }
    : { en: `We'll tell you when a spot opens up.`, vi: 'Có chỗ trống là bạn được báo ngay.' };

export const guestWaitlistedNotice = plain<OfGuest & Waiting>(
  Essential,
  ({ guest, meet, ...waiting }, at) => [
    `${guest || 'Your guest'} is ${waitingState(waiting).en}`,
    `${meet}, ${at}. ${waitingText(waiting).en}`,
  ],
  ({ guest, meet, ...waiting }, at) => [
    `${guest || 'Người đi cùng bạn'} ${waitingState(waiting).vi}`,
    `${meet}, ${at}. ${waitingText(waiting).vi}`,
  ],
);

const DECLINED_REQUEST = {
  en: "The host didn't accept your request.",
  vi: 'người tổ chức không duyệt yêu cầu của bạn.',
};

const noSpotForGuest = (reason: Record<Language, string>) =>
  plain<OfGuest>(
    Essential,
    ({ guest, meet }, at) => [
      `No spot for ${guest || 'your guest'} this time`,
      `${meet}, ${at}. ${reason.en}`,
    ],
    ({ guest, meet }, at) => [
      `Lần này chưa có chỗ cho ${guest || 'người đi cùng bạn'}`,
      `${meet}, ${at}: ${reason.vi}`,
    ],
  );

export const guestNotInMeetNotice = noSpotForGuest({
  en: 'The host took your guest off the list.',
  vi: 'người tổ chức đã đưa người này ra khỏi danh sách.',
});

export const declinedGuestNotice = noSpotForGuest(DECLINED_REQUEST);

/** `left` is the name of the last collector, if they can't come. */
export const newCollectorNotice = plain<AboutMeet & { isInvited: boolean; left: string | null }>(
  Essential,
  ({ meet, isInvited, left }, at) => [
    `You collect the fees for ${meet}`,
    `${at}. ${left ? `${left} can't make it. ` : ''}${paymentText(isInvited).en}`,
  ],
  ({ meet, isInvited, left }, at) => [
    `Bạn là người thu tiền của ${meet}`,
    `${at}. ${left ? `${left} không tham gia được. ` : ''}${paymentText(isInvited).vi}`,
  ],
);

export const waitlistedNotice = plain<AboutMeet & Waiting>(
  Essential,
  ({ meet, ...waiting }, at) => [
    `You're ${waitingState(waiting).en}`,
    `${meet}, ${at}. ${waitingText(waiting).en}`,
  ],
  ({ meet, ...waiting }, at) => [
    `Bạn ${waitingState(waiting).vi}`,
    `${meet}, ${at}. ${waitingText(waiting).vi}`,
  ],
);

/** Of a schedule, they may have taken themselves off the list. */
const noSpot = (reason: Record<Language, string>) =>
  plain<AboutMeet>(
    Essential,
    ({ meet, weeks }, at) => [
      weeks ? 'No spot from now on' : 'No spot this time',
      `${meet}, ${at}. ${weeks ? "You're no longer on the list." : reason.en}`,
    ],
    ({ meet, weeks }, at) => [
      weeks ? 'Từ nay bạn không còn chỗ' : 'Lần này chưa có chỗ',
      `${meet}, ${at}: ${weeks ? 'bạn không còn trong danh sách nữa.' : reason.vi}`,
    ],
  );

export const notInMeetNotice = noSpot({
  en: 'The host took you off the list.',
  vi: 'người tổ chức đã đưa bạn ra khỏi danh sách.',
});

export const declinedPlayerNotice = noSpot(DECLINED_REQUEST);

type Fee = Pick<Meet, 'fee_type' | 'fee_amount' | 'fee_currency' | 'community_id'>;

export function feeText({ fee_type, fee_amount, fee_currency, community_id }: Fee): {
  en: string;
  vi: string;
} {
  if (fee_type === MeetFeeType.Free) return { en: 'free', vi: 'miễn phí' };
  if (fee_type === MeetFeeType.None || !fee_amount) return { en: 'not stated', vi: 'chưa rõ' };
  const amount = moneyText(fee_amount, community_id, fee_currency);
  return fee_type === MeetFeeType.PerPax
    ? { en: `${amount} per player`, vi: `${amount} mỗi người` }
    : { en: `${amount} total, split evenly`, vi: `tổng ${amount}, chia đều` };
}

export const changedMeetNotice = plain<AboutMeet & { news: PlanNews }>(
  Essential,
  ({ meet, news, zone }, at) =>
    planWords.en(meet, news.from ? `${at} instead of ${dayText(news.from, zone, 'en')}` : at, news),
  ({ meet, news, zone }, at) =>
    planWords.vi(meet, news.from ? `${at} thay cho ${dayText(news.from, zone, 'vi')}` : at, news),
);

export const lostTeeTimeNotice = plain<AboutMeet>(
  Essential,
  ({ meet }, at) => ['Choose another tee time', `${meet}: ${at} is no longer possible.`],
  ({ meet }, at) => ['Bạn chọn giờ phát bóng khác nhé', `${meet}: không còn chơi lúc ${at} được nữa.`],
);

export const cancelledMeetNotice = plain<AboutMeet>(
  Essential,
  // A schedule was paused or deleted. Its next meet may still take place.
  ({ meet, weeks }, at) =>
    weeks
      ? [`${meet}: no later meets planned`, `Nothing is planned for ${at}.`]
      : [`${meet} was canceled`, `Canceled: it was planned for ${at}.`],
  ({ meet, weeks }, at) =>
    weeks
      ? [`${meet}: chưa có lịch các buổi sau`, `Chưa có buổi nào vào ${at}.`]
      : [`${meet} bị hủy`, `Đã hủy buổi chơi dự định vào ${at}.`],
);

/** About the first of several. */
export const cancelledMeetsNotice = plain<AboutMeet & { others: number }>(
  Essential,
  ({ meet, others }, at) => [
    `${meet} and ${others} more ${others === 1 ? 'meet' : 'meets'} were canceled`,
    `Canceled. The first was planned for ${at}.`,
  ],
  ({ meet, others }, at) => [
    `${meet} và ${others} buổi chơi khác bị hủy`,
    `Đã hủy. Buổi đầu tiên dự định vào ${at}.`,
  ],
);
