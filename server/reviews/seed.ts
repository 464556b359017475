import { ReviewType, type Id, type UserReviewTags } from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import { links } from '../core/data/links.ts';
import { hostsOf, MEET, meets, peopleOf } from '../meets/index.ts';
import { Random } from '../world/random.ts';
import type { Person, World } from '../world/World.ts';
import { reviewOf } from './stored.ts';
import { mayReview } from './eligibility.ts';

const { Endorsement, Feedback, Warning } = ReviewType;
const HO_CHI_MINH_CITY = 1;
const DAY = 86400;

type Praise = [english: string, vietnamese: string, ...tags: UserReviewTags[]];
const PRAISE: Praise[] = [
  ['Great doubles partner, always smiling.', 'Đánh đôi rất ăn ý, lúc nào cũng cười.', 'friendly', 'funny'],
  ['Always early, always ready.', 'Luôn đến sớm, chuẩn bị chu đáo.', 'punctual', 'organized'],
  ['Fair line calls, even at match point.', 'Gọi bóng công bằng, thua cũng vui.', 'fair', 'friendly'],
  [
    'Makes everybody on court play better.',
    'Đánh chung là thấy mình lên tay.',
    'inspiring',
    'helpful',
    'competitive',
  ],
  ['Fixed my serve in five minutes. Thanks!', 'Chỉ mình cách giao bóng, cảm ơn nhé!', 'helpful', 'generous'],
  ['Never gives up on a point.', 'Không bỏ một điểm nào.', 'competitive', 'focused'],
  ['', '', 'enthusiastic', 'friendly', 'fair'],
  ['Smart shots, kind words.', 'Đánh khôn, nói chuyện dễ thương.', 'smart', 'friendly'],
];
const ADVICE = ['Lên lưới nhanh hơn một chút là tuyệt vời.', 'Đọc điểm to hơn một chút nhé.'];
const COMPLAINTS = [
  'Cãi trọng tài suốt buổi.',
  'Đánh một ván rồi bỏ về, không nói gì.',
  'Ném vợt khi thua điểm.',
  'Quát bạn đánh cặp cả buổi.',
];

/** The most frequent hosts, who have played with the most people. */
function hostsIn(community_id: Id): Id[] {
  const times = new Map<Id, number>();
  for (const host of meets.where({ community_id }).flatMap(hostsOf))
    times.set(host, (times.get(host) ?? 0) + 1);
  return [...times].toSorted((a, b) => b[1] - a[1] || a[0] - b[0]).map(([id]) => id);
}

class Writers {
  private readonly random = new Random('reviews');
  private readonly world: World;

  constructor(world: World) {
    this.world = world;
  }

  /** The next person who has played with the target and not reviewed them yet. */
  private next(target: Id): Person | undefined {
    const lately = links.of<Id>(target, MEET, { min: clock.now() - 120 * DAY, max: clock.now() });
    const met = new Set(
      meets
        .all(lately.map(({ object_id }) => object_id))
        .flatMap((meet) => peopleOf(meet).map((entry) => entry.reference_id)),
    );
    const others = this.world.people.filter(({ id, key }) => key == null && met.has(id));
    return this.random
      .some(others, others.length)
      .find(({ id }) => !reviewOf(id, target) && mayReview(id, target));
  }

  /** Schedules the reviews half a day apart, the latest an hour ago. */
  write(target: Id, review_type: ReviewType, reviews: readonly object[]): void {
    for (const [turn, review] of reviews.entries())
      this.world.at(this.world.now - 3600 - turn * 0.5 * DAY, async () => {
        const writer = this.next(target);
        if (writer) await this.world.as(writer).post(`/reviews/${target}`, { review_type, ...review });
      });
  }

  endorse(target: Id, times: number): void {
    const isVietnamese = this.world.of(HO_CHI_MINH_CITY).some(({ id }) => id === target);
    const reviews = Array.from({ length: times }, (_, turn) => {
      const [english, vietnamese, ...tags] = PRAISE[(turn + target) % PRAISE.length]!;
      return { body: isVietnamese ? vietnamese : english, tags };
    });
    this.write(target, Endorsement, reviews);
  }
}

/** Seeds reviews between people who have played together. */
export function seedReviews(world: World): void {
  const writers = new Writers(world);
  world.at(world.now - 20 * DAY, () => {
    const [popular, rude, moody] = hostsIn(HO_CHI_MINH_CITY) as [Id, Id, Id];
    writers.endorse(popular, 33);
    const complaints = COMPLAINTS.map((body) => ({ body }));
    writers.write(rude, Warning, complaints);
    writers.write(moody, Warning, complaints.slice(1));

    const known = { linh: 9, hanh: 7, marcus: 5, omar: 6, ida: 4 };
    for (const [key, times] of Object.entries(known)) writers.endorse(world.person(key).id, times);
    writers.write(
      world.person('linh').id,
      Feedback,
      ADVICE.map((body) => ({ body })),
    );
  });
}
