/*
 * Lists the participants by name, each with all their values joined in one line. `playerRows`
 * leaves out those with nothing but zeros, so the sheet can be empty even when participants exist.
 */
import { computed } from 'mobx';
import type { Participant } from './ActivityStats';
import { ParticipantRow } from './ParticipantRow';
import { playerRows } from './statRows';
import { StatsSheet } from './StatsSheet';

type Row = ReturnType<typeof playerRows<Participant>>[number];

/** Each participant with all their stats in one line. */
export default class StatsByPlayersOverlay extends StatsSheet<Row> {
  protected readonly titleKey = 'stats:stats.by_players';

  @computed protected get rows() {
    return playerRows(this.stats.input);
  }

  protected keyOf({ participant }: Row) {
    return participant.id;
  }

  protected renderRow({ participant, formattedStats }: Row) {
    return <ParticipantRow participant={participant} formattedStats={formattedStats} />;
  }
}
