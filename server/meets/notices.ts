import {
  communitiesById,
  NotificationReferenceType,
  UserNotificationKey,
  type Seconds,
} from '../../contract/index.ts';
import { notice, type Notice } from '../core/live/notify.ts';
import { timeText } from './dates.ts';
import type { Meet } from './stored.ts';

interface About {
  id: number;
  meet: string;
  start: Seconds;
  zone: string;
}

export const aboutMeet = (meet: Meet): About => ({
  id: meet.id,
  meet: meet.name ?? '',
  start: meet.start_datetime,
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

/** Declares a meet notification. Both languages receive the same data and the formatted start time. */
function plain<Data extends About>(
  key: UserNotificationKey,
  en: (data: Data, when: string) => readonly [string, string],
  vi: (data: Data, when: string) => readonly [string, string],
  tab?: string,
): Notice<Data> {
  return notice<Data>({
    key,
    en: (data) => en(data, timeText(data.start, data.zone, 'en')),
    vi: (data) => vi(data, timeText(data.start, data.zone, 'vi')),
    about: about(tab),
  });
}

type By = About & { by: string };

/** With `guest`, the notification is about the guest whom a player brings. The name may be empty. */
type OfGuest = About & { guest: string };
type OfPlayer = By & Partial<OfGuest>;

const who = ({ by, guest }: OfPlayer) => {
  if (guest === undefined) return { en: by, vi: by };
  return guest
    ? { en: `${guest} (${by}'s +1)`, vi: `${guest} (đi cùng ${by})` }
    : { en: `${by}'s +1`, vi: `Bạn đi cùng ${by}` };
};

export const invitedToMeetNotice = plain<By>(
  Activities,
  ({ by, meet }, at) => [`${by} invited you to play`, `${meet}, ${at}. Are you in?`],
  ({ by, meet }, at) => [`${by} rủ bạn đi chơi`, `${meet}, ${at}. Bạn tham gia nhé?`],
);

export const newHostNotice = plain<By>(
  Essential,
  ({ by, meet }, at) => [`You're hosting ${meet}`, `${at}. ${by} set it up for you.`],
  ({ by, meet }, at) => [`Bạn là người tổ chức ${meet}`, `${at}. ${by} đã tạo buổi chơi này cho bạn.`],
);

export const tookOverMeetNotice = plain<By>(
  Essential,
  ({ by, meet }, at) => [`You're hosting ${meet}`, `${at}. ${by} can't, so it's yours now.`],
  ({ by, meet }, at) => [`Bạn là người tổ chức ${meet}`, `${at}. ${by} không tổ chức được, nên nhờ bạn nhé.`],
);

export const newClubMeetNotice = plain<About & { club: string }>(
  Activities,
  ({ club, meet }, at) => [`New in ${club}`, `${meet}, ${at}. Save your spot.`],
  ({ club, meet }, at) => [`${club} có buổi chơi mới`, `${meet}, ${at}. Giữ chỗ ngay nhé.`],
);

export const promotedMeetNotice = plain<By & { open: number }>(
  Activities,
  ({ by, meet, open }, at) => [
    meet,
    `${by} is looking for ${open === 1 ? '1 more player' : `${open} more players`}: ${at}.`,
  ],
  ({ by, meet, open }, at) => [meet, `${by} đang tìm thêm ${open} người chơi: ${at}.`],
);

export const joinedMeetNotice = plain<OfPlayer>(
  Activities,
  (data, at) => [`${who(data).en} is playing`, `${data.meet}, ${at}`],
  (data, at) => [`${who(data).vi} sẽ tham gia`, `${data.meet}, ${at}`],
  '/participants',
);

export const askedToJoinMeetNotice = plain<OfPlayer>(
  Activities,
  (data, at) => [`${who(data).en} wants to join`, `${data.meet}, ${at}. Let them in?`],
  (data, at) => [`${who(data).vi} xin tham gia`, `${data.meet}, ${at}. Bạn duyệt nhé?`],
  '/participants',
);

export const leftMeetNotice = plain<OfPlayer>(
  Activities,
  (data, at) => [`${who(data).en} can't make it`, `${data.meet}, ${at}`],
  (data, at) => [`${who(data).vi} không tham gia được`, `${data.meet}, ${at}`],
  '/participants',
);

export const gotSpotNotice = plain<About>(
  Essential,
  ({ meet }, at) => [`You're in!`, `You have a spot at ${meet}, ${at}.`],
  ({ meet }, at) => ['Bạn đã có chỗ!', `Hẹn gặp bạn ở ${meet}, ${at}.`],
);

export const guestGotSpotNotice = plain<OfGuest>(
  Essential,
  ({ guest, meet }, at) => [`${guest || 'Your guest'} is in!`, `Your guest has a spot at ${meet}, ${at}.`],
  ({ guest, meet }, at) => [`${guest || 'Người đi cùng bạn'} đã có chỗ!`, `${meet}, ${at}`],
);

export const guestWaitlistedNotice = plain<OfGuest>(
  Essential,
  ({ guest, meet }, at) => [
    `${guest || 'Your guest'} is on the waitlist`,
    `${meet}, ${at}. We'll tell you when a spot opens up.`,
  ],
  ({ guest, meet }, at) => [
    `${guest || 'Người đi cùng bạn'} đang trong danh sách chờ`,
    `${meet}, ${at}. Có chỗ trống là bạn được báo ngay.`,
  ],
);

export const guestNotInMeetNotice = plain<OfGuest>(
  Essential,
  ({ guest, meet }, at) => [
    `No spot for ${guest || 'your guest'} this time`,
    `${meet}, ${at}. The host took your guest off the list.`,
  ],
  ({ guest, meet }, at) => [
    `Lần này chưa có chỗ cho ${guest || 'người đi cùng bạn'}`,
    `${meet}, ${at}: người tổ chức đã đưa người này ra khỏi danh sách.`,
  ],
);

export const newCollectorNotice = plain<About>(
  Essential,
  ({ meet }, at) => [
    `You collect the fees for ${meet}`,
    `${at}. Once you open the meet, its players can see your payment methods.`,
  ],
  ({ meet }, at) => [
    `Bạn là người thu tiền của ${meet}`,
    `${at}. Khi bạn mở buổi chơi, người chơi sẽ thấy cách trả tiền cho bạn.`,
  ],
);

export const waitlistedNotice = plain<About>(
  Essential,
  ({ meet }, at) => [`You're on the waitlist`, `${meet}, ${at}. We'll tell you when a spot opens up.`],
  ({ meet }, at) => ['Bạn đang trong danh sách chờ', `${meet}, ${at}. Có chỗ trống là bạn được báo ngay.`],
);

export const notInMeetNotice = plain<About>(
  Essential,
  ({ meet }, at) => ['No spot this time', `${meet}, ${at}. The host took you off the list.`],
  ({ meet }, at) => ['Lần này chưa có chỗ', `${meet}, ${at}: người tổ chức đã đưa bạn ra khỏi danh sách.`],
);

export const rescheduledMeetNotice = plain<About>(
  Essential,
  ({ meet }, at) => [`${meet} has a new time`, `It now starts ${at}.`],
  ({ meet }, at) => [`${meet} đổi giờ`, `Giờ mới: ${at}.`],
);

export const relocatedMeetNotice = plain<About & { place: string | null }>(
  Essential,
  ({ meet, place }, at) => [
    `${meet} has moved`,
    place ? `New location: ${place}, ${at}.` : `${at}. The new location hasn't been set yet.`,
  ],
  ({ meet, place }, at) => [
    `${meet} đổi địa điểm`,
    place ? `Địa điểm mới: ${place}, ${at}.` : `Địa điểm sẽ được báo sau. ${at}`,
  ],
);

export const changedFeeNotice = plain<About>(
  Essential,
  ({ meet }, at) => [`${meet} has a new fee`, `Take a look before ${at}.`],
  ({ meet }, at) => [`${meet} đổi phí`, `Bạn xem lại trước ${at} nhé.`],
);

export const cancelledMeetNotice = plain<By>(
  Essential,
  ({ by, meet }, at) => [`${meet} was canceled`, `${by} canceled the meet on ${at}.`],
  ({ by, meet }, at) => [`${meet} bị hủy`, `${by} đã hủy buổi chơi: ${at}.`],
);
