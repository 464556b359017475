import type { AdAsset } from '~/stores/ads';
import type { Competition } from '~/stores/competitions';
import type { HomeActivityItem } from './days';
import type { HomeSchedule } from './HomeSchedule';
import type { PastActivities, PastActivity } from './PastActivities';

/** Any item of the home list, from a meet to a new user's empty state. */
export type HomeItem = { key: string } & (
  | { type: 'banner' | 'offer'; ad: AdAsset }
  | { type: 'competitions'; competitions: readonly Competition[] }
  | { type: 'day'; label: string; isToday: boolean }
  | ({ type: 'activity' } & HomeActivityItem)
  | ({ type: 'past' } & PastActivity)
  | { type: 'kinds' | 'more'; past: PastActivities }
  | { type: 'suggested' | 'empty' | 'loading' }
  | { type: 'failed'; retry: () => void }
);

const only = (type: 'suggested' | 'empty' | 'loading'): HomeItem => ({ key: type, type });

/** The list items below the tabs. */
export function itemsOf(schedule: HomeSchedule, past: PastActivities | null): HomeItem[] {
  if (past) return pastItems(past);
  const { competitions, days, state, stores, tab } = schedule;
  if (state === 'loading') return [only('loading')];
  if (state === 'failed') return [{ key: 'failed', type: 'failed', retry: schedule.load }];
  if (tab === 'suggested') return [only('suggested')];
  if (!competitions.length && !days.length) return [only('empty')];

  const items: HomeItem[] = [];
  const [banner] = stores.states.ads.banners;
  if (banner) items.push({ key: 'banner', type: 'banner', ad: banner });
  if (competitions.length) items.push({ key: 'competitions', type: 'competitions', competitions });
  for (const { key, label, isToday, items: activities } of days) {
    items.push({ key, type: 'day', label, isToday });
    for (const activity of activities) items.push({ type: 'activity', ...activity });
  }
  // The ad comes last, after the user's own content.
  const [offer] = stores.states.ads.thumbnails;
  if (offer) items.push({ key: 'offer', type: 'offer', ad: offer });
  return items;
}

function pastItems(past: PastActivities): HomeItem[] {
  const { list } = past;
  const kinds: HomeItem = { key: 'kinds', type: 'kinds', past };
  if (list.state === 'failed') return [kinds, { key: 'failed', type: 'failed', retry: list.retry }];
  if (list.state !== 'ready') return [kinds, only(list.state)];
  const activities = past.activities.map((activity): HomeItem => ({ type: 'past', ...activity }));
  return [
    kinds,
    ...activities,
    ...(list.more === 'none' ? [] : [{ key: 'more', type: 'more' as const, past }]),
  ];
}
