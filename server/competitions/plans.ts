import {
  CompetitionFeeType,
  CompetitionParticipantRole,
  CompetitionStatus,
  type Id,
  type Language,
  type Uuid,
} from '../../contract/index.ts';
import { notify } from '../core/live/notify.ts';
import { reportSettled } from '../core/live/settledChanges.ts';
import { moneyText } from '../core/money.ts';
import { locationRecord } from '../meets/index.ts';
import { aboutCompetition, changedCompetitionNotice } from './notices.ts';
import { isForSingles, isOver, participantOf, peopleIn } from './people.ts';
import { competitions, type Competition } from './stored.ts';

/** What participants plan by. */
interface Plan extends Pick<Competition, 'start_datetime' | 'location_id' | 'fee_type' | 'fee_amount'> {
  people: readonly Id[];
}

const planOf = (competition: Competition): Plan => {
  const { start_datetime, location_id, fee_type, fee_amount } = competition;
  return { start_datetime, location_id, fee_type, fee_amount, people: peopleIn(competition) };
};

const changedParts = (competition: Competition, before: Omit<Plan, 'people'>) => ({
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

const report = reportSettled<Plan, Uuid>('changed plans of a competition', (id, { before, by }) => {
  const competition = competitions.get(id);
  if (!competition || isOver(competition)) return;
  const { time, place, fee } = changedParts(competition, before);
  const news = {
    time,
    place: place ? { name: locationRecord(competition.location_id)?.name ?? null } : null,
    fee: fee ? feeText(competition) : null,
  };
  const still = new Set(peopleIn(competition));
  const people = before.people.filter((userId) => still.has(userId));
  const isWatching = (userId: Id) =>
    participantOf(id, userId)?.role === CompetitionParticipantRole.Spectator ? 'watching' : 'playing';
  const { watching = [], playing = [] } = Object.groupBy(people, isWatching);
  const about = aboutCompetition(competition);
  if (time || place || fee) notify(playing, changedCompetitionNotice, { ...about, news }, by);
  if (time || place)
    notify(watching, changedCompetitionNotice, { ...about, news: { ...news, fee: null } }, by);
});

/** Tells participants of a new time, place or fee. A draft has nobody who has planned to come. */
export function notifyOfNewPlans(competition: Competition, before: Competition, by: Id): void {
  if (competition.status === CompetitionStatus.Draft) return;
  if (Object.values(changedParts(competition, before)).some(Boolean)) report(before.id, planOf(before), by);
}
