import { CompetitionPrivacy, CompetitionTeamMemberStatus as Status, CompetitionTeamStatus } from 'contract';
import { competitionWith, type Situation } from '../../../../../test/records/competitionSituations';
import { placesOf, showsFooter } from './rules';

/** "|" is the divider, "+" an open place that the team needs and "?" an optional one. */
function grid(min: number, max: number): string {
  const members = [
    { id: 'late', created_at: 3 },
    { id: 'captain', created_at: 9, is_captain: true },
    { id: 'early', created_at: 1 },
    { id: 'asking', status: Status.Requested },
    { id: 'gone' },
  ];
  const competition = competitionWith({
    participant_min_size: min,
    participant_max_size: max,
    participants: members.filter(({ id }) => id !== 'gone').map(({ id }) => ({ id })),
    team_members: members.map((member) => ({
      competition_participant_id: member.id,
      team_id: 't1',
      status: Status.Approved,
      ...member,
    })),
  });
  return placesOf(competition, competition.teams[0]!)
    .map(
      ({ member, isOptional, hasDivider }) =>
        (member?.id ?? (isOptional ? '?' : '+')) + (hasDivider ? ' |' : ''),
    )
    .join(' ');
}

test.each([
  [4, 6, 'captain early late + | ? ?'],
  [4, 4, 'captain early late +'],
  [1, 2, 'captain | early late'],
])('the places of a team for %i to %i players', (min, max, expected) => {
  expect(grid(min, max)).toBe(expected);
});

const { Private, Public } = CompetitionPrivacy;

test.each<[string, Situation, boolean]>([
  ['a visitor of a public competition', { privacy: Public }, true],
  ['a visitor of a private one', { privacy: Private }, false],
  ['a participant of a private one', { privacy: Private, own: {} }, true],
  ['somebody who declined a private one', { privacy: Private, own: { status: Status.Declined } }, false],
  ['a forfeited team', { privacy: Public, team: { status: CompetitionTeamStatus.Forfeit } }, false],
])('the footer for %s', (_, situation, expected) => {
  const competition = competitionWith(situation);
  expect(showsFooter(competition, competition.teams[0]!)).toBe(expected);
});
