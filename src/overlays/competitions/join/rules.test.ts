import {
  CompetitionParticipantReferenceType as Reference,
  CompetitionParticipantRole as Role,
  CompetitionTeamMemberStatus as Status,
  CompetitionTeamStatus,
} from 'contract';
import { competitionWith } from '../../../../test/records/competitionSituations';
import { activeTeamOf, joinableTeams, roleWithoutTeam, teamCardView } from './rules';

const ids = (items: readonly { id: string | number }[]) => items.map(({ id }) => id);

/** The card of a team for 2 to `max` players whose last member is its captain. */
function cardOf(
  size: number,
  {
    max = 4,
    own,
    isInvited,
    hasSpot,
  }: { max?: number; own?: Status; isInvited?: boolean; hasSpot?: boolean } = {},
) {
  const people = Array.from({ length: size }, (_, index) => ({
    id: `x${index}`,
    reference_type: hasSpot && index === 0 ? Reference.Reserved : Reference.User,
  }));
  const members = people.map(({ id }, index) => ({
    competition_participant_id: id,
    team_id: 't1',
    status: Status.Approved,
    is_captain: index === size - 1,
  }));
  const competition = competitionWith({
    participant_min_size: 2,
    participant_max_size: max,
    participants: [{ id: 'p1', reference_type: Reference.User, reference_id: 7 }, ...people],
    team_members: own
      ? [...members, { competition_participant_id: 'p1', team_id: 't1', status: own, is_invited: isInvited }]
      : members,
  });
  return teamCardView(competition, competition.teams[0]!);
}

test.each([
  ['a short team', 1, {}, 'join', { isShort: true, num: 1 }],
  ['an invitation', 2, { own: Status.Invited }, 'accept', { isShort: false, num: 2 }],
  [
    'a declined invitation',
    3,
    { own: Status.Declined, isInvited: true },
    'declined',
    { isShort: false, num: 1 },
  ],
  ['a team that declined a request', 3, { own: Status.Declined }, 'join', { isShort: false, num: 1 }],
  ['a request', 3, { own: Status.Requested }, 'requested', { isShort: false, num: 1 }],
  ['a request to a team that has filled up', 4, { own: Status.Requested }, 'requested', undefined],
  ['a full team, despite an invitation', 4, { own: Status.Invited }, 'full', undefined],
  ['a full team with a reserved spot', 4, { hasSpot: true }, 'join', undefined],
])('the card of %s', (_, size, options, action, vacancy) => {
  expect(cardOf(size, options)).toMatchObject({ action, vacancy });
});

test('the captain comes first, and a count replaces faces only on a large team with room', () => {
  expect(ids(cardOf(7, { max: 9 }).faces)).toEqual(['x6', 'x0', 'x1', 'x2', 'x3', 'count-left']);
  expect(ids(cardOf(6, { max: 9 }).faces)).not.toContain('count-left');
  expect(cardOf(7, { max: 7 }).faces).toHaveLength(7);
});

test('a declined invitation stays among the invitations, and a withdrawn team is not offered', () => {
  const competition = competitionWith({
    team: { status: CompetitionTeamStatus.Withdrawn },
    memberships: [{}, { status: Status.Declined, is_invited: true }, { status: Status.Requested }],
  });
  const { invited, others } = joinableTeams(competition);
  expect([ids(invited), ids(others)]).toEqual([['t2'], ['t3']]);
  expect(activeTeamOf(competition)).toBeUndefined();
});

test.each([
  [Role.FreeAgent, Status.Approved, 'freeAgent'],
  [Role.FreeAgent, Status.Declined, undefined],
  [Role.Spectator, Status.Requested, 'spectator'],
])('role %s with status %s counts as %s', (role, status, expected) => {
  expect(roleWithoutTeam(competitionWith({ own: { role, status } }))).toBe(expected);
});
