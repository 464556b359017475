/*
 * Gives an award to the leader of each kudo dimension in a community once the month is over.
 * Giving kudos calls awardLater, which books a job named after the community and the month. When
 * the job runs, it reads both back from that name, ranks the month's cred, saves the awards and
 * tells each winner.
 */
import {
  AwardRecipientType,
  AwardSourceType,
  AwardType,
  communitiesById,
  instantAt,
  type Id,
  type Timeframe,
} from '../../contract/index.ts';
import { awards, saveAward, newAward, type Award } from '../awards/index.ts';
import { sportOfDimension } from '../core/catalogue.ts';
import { clock } from '../core/clock.ts';
import { jobs } from '../core/jobs.ts';
import { notify } from '../core/live/notify.ts';
import { cred, monthAt, ranked } from './cred.ts';
import { bestOfMonthNotice } from './notices.ts';

const { ComnunityMonthlyStreetCred: MonthlyCred } = AwardType;

/** Awards the month's top user in each kudo dimension of a community. */
function awardMonth(community_id: Id, timeframe: Timeframe): void {
  // One award of this community and month is enough to stop, so running the job again neither
  // awards nor notifies anybody twice.
  if (awards.first({ community_id, type: MonthlyCred, reference2_id: timeframe })) return;
  const won = new Map<Id, Award[]>();
  const praised = new Set(cred.where({ community_id, timeframe }).map((row) => row.kudo_dimension_id));
  for (const kudo_dimension_id of praised) {
    const [best] = ranked({ community_id, timeframe, kudo_dimension_id });
    if (!best) continue;
    const award = saveAward(
      newAward({
        type: MonthlyCred,
        source_type: AwardSourceType.System,
        community_id,
        sport_id: sportOfDimension(kudo_dimension_id)!.id,
        recipient_type: AwardRecipientType.User,
        recipient_id: best.user_id,
        reference_id: kudo_dimension_id,
        reference2_id: timeframe,
        data: { num_kudos: best.num_kudos, num_users: Object.keys(best.givers).length, score: best.score },
      }),
    );
    // Awards are gathered by winner, so somebody who leads in two dimensions is notified once,
    // about both.
    won.set(best.user_id, [...(won.get(best.user_id) ?? []), award]);
  }
  for (const [winner, all] of won)
    notify(
      [winner],
      bestOfMonthNotice,
      { awards: all, winner, community: community_id, month: timeframe },
      null,
    );
}

const monthsEnd = jobs.define<string>('street cred of a month', (ref) => {
  const [community, month] = ref.split(' ') as [string, Timeframe];
  awardMonth(Number(community), month);
});

/** Schedules the current month's awards for the morning after it, since each winner's phone rings. */
export function awardLater(communityId: Id): void {
  const month = monthAt(clock.now(), communityId);
  const [year, number] = month.split('-').map(Number) as [number, number];
  const { timezone } = communitiesById.get(communityId)!;
  // Kudos of the same community and month share one reference, such as "1 2027-03". The time is
  // 9:00 on the first day of the next month in the community's own time zone, here 1 April.
  monthsEnd.book(
    `${communityId} ${month}`,
    instantAt({ year, month: number + 1, day: 1 }, 9 * 3600, timezone),
  );
}
