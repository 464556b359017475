/*
 * Rows for the sheets that open from a competition's participants pane. Each visit creates a
 * competition with the same make-up and opens the pane; the row's taps then lead from there to the
 * sheet. The rows therefore differ only in their state, taps and expected text.
 */
import {
  CompetitionDrawFormatType,
  CompetitionParticipantReferenceType,
  CompetitionParticipantStatus,
} from '../../contract/index.ts';
import { createCompetition } from '../api/competitions';
import type { Row } from './Row';

const VOLLEYBALL = 6;

/** A sheet of the participants pane, in a pool-play competition where Marcus captains a team with a reserved spot. */
const sheet = (state: string, taps: Row['taps'], text: Row['text']): Row => ({
  route: '/overlays/competitions/competition-detail/:competitionId(/:tab)(/:subtab)',
  user: 'marcus',
  state,
  async find(api) {
    // `[[api]]` puts Marcus himself in the first team, without which there would be no `You` to
    // tap and no team to leave.
    const { path, uri, teams } = await createCompetition(api, {
      players: [[api]],
      fields: { sport_id: VOLLEYBALL },
      format: { draw_format: CompetitionDrawFormatType.SinglePoolPlay, num_groups: 2 },
    });
    // Created before the team member below, which refers to it by `spot.id`. The taps find it by
    // the name `Guest`.
    const spot = await api.send('POST', `${path}/participants`, {
      reference_type: CompetitionParticipantReferenceType.Reserved,
      external_reference: { name: 'Guest' },
    });
    await api.send('POST', `${path}/teams/${teams[0]!.id}/members`, {
      members: [{ competition_participant_id: spot.id, status: CompetitionParticipantStatus.Approved }],
    });
    return `${uri}/participants`;
  },
  taps,
  text,
});

/**
 * The order of the taps matters, since each one opens what the next one presses.
 */
export const competitionSheetRows: Row[] = [
  sheet('person sheet', [/\bYou\b/], 'Move or remove'),
  sheet('reserved spot form', [/^Guest/, 'Manage reserved spot', 'Edit reserved spot'], 'Nonbinary'),
  sheet('leave team sheet', ['Team options', 'Leave team'], 'Become a free agent'),
  sheet('pool draw sheet', [/^Confirmed/, 'Manage pools', 'Shuffle the pools'], /^Shuffle$/),
  sheet('set pool sheet', [/^Confirmed/, 'Pool A: Team 1'], '2 teams'),
];
