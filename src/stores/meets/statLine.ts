import type { StatLineEntry } from 'contract';
import type { Field } from '../base';

/** The user's own stats in an activity. */
export const statLine: Field<readonly { sportStatId: number; count: number }[] | null, 'stat_line'> = {
  name: 'stat_line',
  empty: null,
  onReply: 'resets',
  build: (wire: StatLineEntry[]) =>
    wire.map(({ sport_stat_id, count }) => ({ sportStatId: sport_stat_id, count })),
  write: (line) => line?.map(({ sportStatId, count }) => ({ sport_stat_id: sportStatId, count })) ?? null,
};
