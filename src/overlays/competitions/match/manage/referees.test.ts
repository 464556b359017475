/*
 * Checks which people `refereeCandidates` offers per tab, on a competition built from records
 * without a server. The people differ in one respect each, and the ids in the result tell which
 * rule let them through.
 */
import {
  type CompetitionMatchParticipantRecord,
  type CompetitionParticipantRecord,
  CompetitionParticipantStatus,
} from 'contract';
import { Competition } from '~/stores/competitions';
import { openApp } from '../../../../../test/openApp';
import { competition, match, participant } from '../../../../../test/records/competitions';
import { refereeCandidates, type RefereeTab } from './referees';

test('whoever referees a match is offered, to be unselected, even if they could no longer be chosen', () => {
  const people: Record<string, Partial<CompetitionParticipantRecord>> = {
    admin: { is_admin: true },
    player: {},
    formerReferee: {},
    declined: { status: CompetitionParticipantStatus.Declined },
    ineligible: { is_eligible: false },
    spectator: {},
  };
  // The flag is what separates a referee's row from that of someone who merely takes part.
  const row = (id: string, is_referee = true): CompetitionMatchParticipantRecord => ({
    id: `row of ${id}`,
    match_id: 'x1',
    status: 0,
    competition_participant_id: id,
    competition_team_id: null,
    is_referee,
  });
  const rows = ['player', 'formerReferee', 'declined', 'ineligible'].map((id) => row(id));
  // Only 'player' is put in a team. The spectator has a row too, but not as a referee.
  const record = competition({
    participants: Object.entries(people).map(([id, own]) => participant({ id, ...own })),
    team_members: [{ ...competition().team_members![0]!, competition_participant_id: 'player' }],
    matches: [match({ participants: [...rows, row('spectator', false)] })],
  });
  const held = new Competition(openApp().states, record);
  const offered = (tab: RefereeTab) =>
    refereeCandidates({ competition: held, match: held.matches[0]! }, tab).map(({ id }) => id);
  // The admin is offered without having a row, the other three because they referee this match.
  // 'player' referees as well but is left to the players tab, so nobody is listed twice, and the
  // spectator appears in neither.
  expect(offered('staff')).toEqual(['admin', 'formerReferee', 'declined', 'ineligible']);
  expect(offered('players')).toEqual(['player']);
});
