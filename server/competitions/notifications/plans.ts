import {
  CompetitionFeeType,
  CompetitionParticipantRole,
  CompetitionStatus,
  type Id,
  type Language,
  type Uuid,
} from '../../../contract/index.ts';
import { notify } from '../../core/live/notify.ts';
import { reportBatched } from '../../core/live/batchedChanges.ts';
import { moneyText } from '../../core/money.ts';
import { groupedByNews, type PlanNews } from '../../core/live/planWords.ts';
import { locationRecord } from '../../core/locations.ts';
import { playersInDraw } from '../matches/sides.ts';
import { aboutCompetition, changedCompetitionNotice } from './notices.ts';
import { isForSingles, isOver, participantOf, peopleIn } from '../people.ts';
import { competitions, matchesOf, type Competition } from '../stored.ts';

/** What a participant plans by. */
type Plan = Pick<Competition, 'start_datetime' | 'location_id' | 'fee_type' | 'fee_amount'>;
/** By participant, since whoever signs up between two changes has read other plans than those before. */
type Plans = Record<Id, Plan>;

function plansOf(competition: Competition): Plans {
  const { start_datetime, location_id, fee_type, fee_amount } = competition;
  const plan = { start_datetime, location_id, fee_type, fee_amount };
  return Object.fromEntries(peopleIn(competition).map((userId) => [userId, plan]));
}

const changedParts = (competition: Competition, before: Plan) => ({
  time: competition.start_datetime !== before.start_datetime,
  place: competition.location_id !== before.location_id,
  fee: competition.fee_type !== before.fee_type || competition.fee_amount !== before.fee_amount,
});

function feeText(competition: Competition): Record<Language, string> {
  const { fee_type, fee_amount, fee_currency, community_id } = competition;
  if (fee_type === CompetitionFeeType.Free) return { en: 'free', vi: 'miễn phí' };
  if (fee_type == null || !fee_amount) return { en: 'not stated', vi: 'chưa rõ' };
  const amount = moneyText(fee_amount, community_id, fee_currency);
  return isForSingles(competition)
    ? { en: `${amount} per player`, vi: `${amount} mỗi người` }
    : { en: `${amount} per team`, vi: `${amount} mỗi đội` };
}

const report = reportBatched<Plans, Uuid>('changed plans of a competition', (id, { before, by }) => {
  const competition = competitions.get(id);
  if (!competition || isOver(competition)) return;
  const location = { name: locationRecord(competition.location_id)?.name ?? null };
  const newsFor = (userId: Id): PlanNews => {
    const { time, place, fee } = changedParts(competition, before[userId]!);
    const isWatching = participantOf(id, userId)?.role === CompetitionParticipantRole.Spectator;
    return { time, place: place ? location : null, fee: fee && !isWatching ? feeText(competition) : null };
  };
  const people = peopleIn(competition).filter((userId) => userId in before);
  const isDrawOpen = competition.reveal_draw || competition.status === CompetitionStatus.Started;
  const hasTimes = isDrawOpen && matchesOf(id).some((match) => match.start_datetime != null);
  const players = new Set(hasTimes ? playersInDraw(competition) : []);
  const about = aboutCompetition(competition);
  for (const [news, group] of groupedByNews(people, newsFor))
    for (const [movesMatches, some] of Map.groupBy(group, (userId) => news.time && players.has(userId)))
      notify(some, changedCompetitionNotice, { ...about, news, movesMatches }, by);
});

/** Tells participants of a new time, place or fee. A draft has nobody who has planned to come. */
export function notifyOfNewPlans(competition: Competition, before: Competition, by: Id): void {
  if (competition.status === CompetitionStatus.Draft) return;
  if (Object.values(changedParts(competition, before)).some(Boolean)) report(before.id, plansOf(before), by);
}
