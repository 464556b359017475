import { BaseState } from '../base';
import type { Award } from '../awards/Award';
import type { Kudo } from '../kudos/Kudo';

/** What other domains use of a competition. */
interface Competition {
  id: string;
  name: string;
  teams: readonly { id: string }[];
  participants: readonly { referenceType: number; referenceId: number | null }[];
  kudos: readonly Kudo[];
  awards: readonly Award[];
}

export class CompetitionsState extends BaseState {
  readonly competitions: readonly Competition[] = [];

  /** The held competition. */
  getCompetitionById(id: string): Competition | undefined {
    return this.competitions.find((competition) => competition.id === id);
  }
}
