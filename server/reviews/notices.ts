import { NotificationReferenceType, ReviewType, UserNotificationKey } from '../../contract/index.ts';
import { notice } from '../core/live/notify.ts';

interface About {
  by: { id: number; name: string };
  target: number;
}

const ofType = (
  type: ReviewType,
  en: (by: string) => readonly [string, string],
  vi: (by: string) => readonly [string, string],
) =>
  notice<About>({
    key: UserNotificationKey.Kudos,
    en: ({ by }) => en(by.name),
    vi: ({ by }) => vi(by.name),
    about: ({ by, target }) => ({
      type: NotificationReferenceType.Player,
      id: by.id,
      uri: `/overlays/view-player-review/${target}/${type}`,
      context: `player.${by.id}`,
    }),
  });

const { Endorsement, Feedback, Warning } = ReviewType;

export const reviewed = {
  [Endorsement]: ofType(
    Endorsement,
    (by) => [`${by} endorsed you`, 'They liked playing with you. See what they said.'],
    (by) => [`${by} đánh giá tốt về bạn`, 'Chơi với bạn thật vui. Xem họ nói gì nhé.'],
  ),
  [Feedback]: ofType(
    Feedback,
    (by) => [`${by} has feedback for you`, 'Only you can see it.'],
    (by) => [`${by} có góp ý cho bạn`, 'Chỉ bạn xem được.'],
  ),
  [Warning]: ofType(
    Warning,
    (by) => [`${by} gave you a warning`, 'See what they had to say.'],
    (by) => [`${by} gửi cảnh báo về bạn`, 'Xem điều gì đã khiến họ không vui.'],
  ),
};
