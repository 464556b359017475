import { CompetitionMatchParticipantStatus, isUuid, type Uuid } from '../../../contract/index.ts';
import type { Call } from '../../core/http/call.ts';
import { invalid } from '../../core/http/errors.ts';
import { Input, oneOf } from '../../core/http/input.ts';
import type { User } from '../../core/data/users.ts';
import { need } from '../../core/auth/permissions.ts';
import { matchIn, visibleCompetition } from '../access.ts';
import { isAdminOf, isCaptainOf, participantOf } from '../people.ts';
import { matchRecord } from '../records.ts';
import { saveMatch, participants, teams, type Competition, type Match } from '../stored.ts';
import { publishMatch } from '../live.ts';

type Row = Match['participants'][number];

/** Players set their own availability and captains their team's. Admins set anyone's, and assign referees. */
function rowIn(competition: Competition, match: Match, viewer: User, input: Input, id: Uuid): Row {
  const isAdmin = isAdminOf(competition, viewer);
  const held = match.participants.find((row) => row.id === id);
  const competition_participant_id =
    input.text('competition_participant_id') ?? held?.competition_participant_id ?? null;
  const competition_team_id = competition_participant_id
    ? null
    : (input.text('competition_team_id') ?? held?.competition_team_id ?? null);
  const person = competition_participant_id ? participants.get(competition_participant_id) : null;
  const team = competition_team_id ? teams.get(competition_team_id) : null;
  if ((person ?? team)?.competition_id !== competition.id) throw invalid();
  const isOwn = person != null && person.id === participantOf(competition.id, viewer.id)?.id;
  need(isAdmin || isOwn || (team != null && isCaptainOf(team, viewer)));

  const same = match.participants.find(
    (row) =>
      row.competition_participant_id === competition_participant_id &&
      row.competition_team_id === competition_team_id,
  );
  const before = same ?? {
    // With the id of another person's row, this one would replace it.
    id: isUuid(id) && (!held || isAdmin) ? id : crypto.randomUUID(),
    match_id: match.id,
    status: CompetitionMatchParticipantStatus.Unknown,
    is_referee: false,
  };
  const status = input.integer('status');
  return {
    ...before,
    competition_participant_id,
    competition_team_id,
    status: status == null ? before.status : oneOf(CompetitionMatchParticipantStatus, status),
    is_referee: (isAdmin ? input.flag('is_referee') : null) ?? before.is_referee,
  };
}

function withRow(match: Match, row: Row): Match {
  const isHeld = match.participants.some(({ id }) => id === row.id);
  return {
    ...match,
    participants: isHeld
      ? match.participants.map((each) => (each.id === row.id ? row : each))
      : [...match.participants, row],
  };
}

function keep(match: Match): Match {
  publishMatch('load_match', match);
  return saveMatch(match);
}

export function saveRow(call: Call): Row {
  const competition = visibleCompetition(call);
  const match = matchIn(call, competition);
  const row = rowIn(competition, match, call.viewer, call.input, call.param('row'));
  keep(withRow(match, row));
  return row;
}

export function saveRows(call: Call): readonly Row[] {
  const competition = visibleCompetition(call);
  let match = matchIn(call, competition);
  for (const sent of call.input.records('participants')) {
    const input = new Input(sent);
    match = withRow(match, rowIn(competition, match, call.viewer, input, input.text('id') ?? ''));
  }
  return matchRecord(keep(match), call.viewer).participants;
}
