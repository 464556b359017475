import { NotificationReferenceType, UserNotificationKey } from '../../contract/index.ts';
import { notice, type Notice } from '../core/live/notify.ts';

interface About {
  /** The club's id. */
  id: number;
  club: string;
}

const about = ({ id }: About) => ({
  type: NotificationReferenceType.Group,
  id,
  uri: `/overlays/clubs/${id}`,
  context: `group.${id}`,
});

export const invitedToClubNotice = notice<About & { by: string }>({
  key: UserNotificationKey.Clubs,
  en: ({ club, by }) => [`${by} invited you to ${club}`, 'Take a look around and join if you like it.'],
  vi: ({ club, by }) => [`${by} mời bạn vào ${club}`, 'Bạn ghé xem thử, thích thì vào nhé.'],
  about,
});

export const askedToJoinClubNotice = notice<About & { name: string; wasRemoved: boolean }>({
  key: UserNotificationKey.Clubs,
  en: ({ club, name, wasRemoved }) => [
    `${name} wants to join ${club}`,
    wasRemoved ? 'An admin removed them earlier. Let them in again?' : 'Approve or decline their request.',
  ],
  vi: ({ club, name, wasRemoved }) => [
    `${name} xin vào ${club}`,
    wasRemoved ? 'Quản trị viên từng đưa họ ra. Có cho vào lại không?' : 'Bạn xem rồi duyệt giúp nhé.',
  ],
  about,
});

/** Essential, because it is the decision on the user's own request. */
export const letIntoClubNotice = notice<About>({
  key: UserNotificationKey.Essential,
  en: ({ club }) => [`You're in ${club}`, 'Say hi and see when the next meet is.'],
  vi: ({ club }) => [`Bạn đã vào ${club}`, 'Vào chào mọi người và xem buổi chơi sắp tới nhé.'],
  about,
});

export const nowRunsClubNotice = notice<About>({
  key: UserNotificationKey.Essential,
  en: ({ club }) => [`You now run ${club}`, 'Its last admin has left, so the club is yours to look after.'],
  vi: ({ club }) => [
    `Giờ bạn quản lý ${club}`,
    'Quản trị viên cuối cùng đã rời đi, nên nhờ bạn lo tiếp nhé.',
  ],
  about,
});

/** Essential notifications about the user's own membership. */
const ofMember = (
  en: (club: string) => readonly [string, string],
  vi: (club: string) => readonly [string, string],
): Notice<About> =>
  notice<About>({
    key: UserNotificationKey.Essential,
    en: ({ club }) => en(club),
    vi: ({ club }) => vi(club),
    about,
  });

export const notInClubNotice = ofMember(
  (club) => ['No spot this time', `${club} didn't accept your request.`],
  (club) => ['Lần này chưa có chỗ', `${club} không duyệt yêu cầu của bạn.`],
);

export const removedFromClubNotice = ofMember(
  (club) => [`You're no longer in ${club}`, 'An admin took you off the list of members.'],
  (club) => [`Bạn không còn ở ${club}`, 'Quản trị viên đã đưa bạn ra khỏi danh sách thành viên.'],
);

export const newAdminNotice = ofMember(
  (club) => [`You're an admin of ${club}`, 'You can now look after its members and meets.'],
  (club) => [`Bạn là quản trị viên của ${club}`, 'Giờ bạn quản lý được thành viên và các buổi chơi.'],
);

export const noLongerAdminNotice = ofMember(
  (club) => [`You're no longer an admin of ${club}`, "You're still a member."],
  (club) => [`Bạn không còn là quản trị viên của ${club}`, 'Bạn vẫn là thành viên.'],
);

export const mutedInClubNotice = ofMember(
  (club) => [`You're muted in ${club}`, "You can read everything, but can't write for now."],
  (club) => [`Bạn tạm thời không viết được ở ${club}`, 'Bạn vẫn đọc được mọi thứ.'],
);

export const unmutedInClubNotice = ofMember(
  (club) => [`You can write in ${club} again`, 'An admin has unmuted you.'],
  (club) => [`Bạn lại viết được ở ${club}`, 'Quản trị viên đã mở lại quyền viết cho bạn.'],
);
