import type { Language, Seconds } from '../../../contract/index.ts';

/** What has changed in the plan of a meet or competition. */
export interface PlanNews {
  time: boolean;
  /** The former time of a meet that moves to another day. Others may be open under the same name. */
  from?: Seconds;
  place: { name: string | null } | null;
  fee: Record<Language, string> | null;
}

/** Those who are told the same, without those for whom nothing has changed. */
export function groupedByNews<Person>(
  people: readonly Person[],
  newsFor: (person: Person) => PlanNews,
): [PlanNews, Person[]][] {
  const groups = Map.groupBy(people, (person) => JSON.stringify(newsFor(person)));
  return [...groups]
    .map(([news, group]): [PlanNews, Person[]] => [JSON.parse(news), group])
    .filter(([{ time, place, fee }]) => time || place || fee);
}

type Say = (name: string, when: string, news: PlanNews) => readonly [title: string, body: string];

const sentences = (parts: readonly (string | false | null)[]) => `${parts.filter(Boolean).join('. ')}.`;

/** One notification for everything that has changed. */
export const planWords: Record<Language, Say> = {
  en: (name, at, { time, place, fee }) => {
    const changes = [time && 'has a new time', place && 'has moved', fee && 'has a new fee'].filter(Boolean);
    const body = [
      time ? `New time: ${at}` : at,
      place && `New location: ${place.name ?? 'to be announced'}`,
      fee && `New fee: ${fee.en}`,
    ];
    return [`${name} ${changes.length > 1 ? 'has changed' : changes[0]}`, sentences(body)];
  },
  vi: (name, at, { time, place, fee }) => {
    const changes = [time && 'đổi giờ', place && 'đổi địa điểm', fee && 'đổi phí'].filter(Boolean);
    const body = [
      time ? `Giờ mới: ${at}` : at,
      place && `Địa điểm mới: ${place.name ?? 'sẽ báo sau'}`,
      fee && `Phí mới: ${fee.vi}`,
    ];
    return [`${name} ${changes.length > 1 ? 'có thay đổi' : changes[0]}`, sentences(body)];
  },
};
