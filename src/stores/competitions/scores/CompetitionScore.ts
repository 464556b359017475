import type { CompetitionScoreRecord, Sport } from 'contract';
import { observable } from 'mobx';
import { sportText } from '~/common/i18n';
import { many, model, nullable, text } from '../../base';
import { MeetMatchScore } from '../../meets/matches/MeetMatchScore';
import type { CompetitionMatch } from '../matches/CompetitionMatch';
import { CompetitionMatchScoreParticipant } from './CompetitionMatchScoreParticipant';

/** "Set 2", or "Game 2". A match with one score calls what follows a tiebreaker. */
export function setTitle(sport: Sport | undefined, place: number): string {
  if (sport?.sets_term !== 'SCORE') return `${sportText(sport, 'matches:set')} ${place + 1}`;
  return sportText(sport, place ? 'matches:tiebreaker' : 'matches:set');
}

/** One set of a match. */
export class CompetitionScore extends model<CompetitionScoreRecord, 'stat_change_id'>()({
  ...MeetMatchScore.fields,
  matchId: text('match_id'),
  /** The name that an organiser has given it. */
  label: nullable(text('label')),
  /** The line-up. */
  participants: many('participants', () => CompetitionMatchScoreParticipant, 'competition_participant_id'),
}) {
  /** Live scoring shows the second side on the left. Never sent to the server. */
  @observable accessor isSwapTeam = false;
  /** Points entered on this device have failed to save, and are being retried. */
  @observable accessor isUnsaved = false;

  get match(): CompetitionMatch | undefined {
    return this.owner as CompetitionMatch | undefined;
  }

  /** Shown if the set has no label. */
  get defaultLabel(): string {
    const sets = this.match?.scores ?? [];
    const place = sets.indexOf(this);
    return setTitle(this.match?.reference?.sport, place < 0 ? sets.length : place);
  }

  /** Both sides have a score. */
  get isEntered(): boolean {
    return this.team1Score !== null && this.team2Score !== null;
  }
}
