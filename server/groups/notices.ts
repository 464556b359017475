import { NotificationReferenceType, UserNotificationKey } from '../../contract/index.ts';
import { notice } from '../core/live/notify.ts';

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

export const askedToJoinClubNotice = notice<About & { name: string }>({
  key: UserNotificationKey.Clubs,
  en: ({ club, name }) => [`${name} wants to join ${club}`, 'Approve or decline their request.'],
  vi: ({ club, name }) => [`${name} xin vào ${club}`, 'Bạn xem rồi duyệt giúp nhé.'],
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
    'Quản trị viên cuối cùng đã rời đi, nên câu lạc bộ nhờ bạn lo tiếp.',
  ],
  about,
});
