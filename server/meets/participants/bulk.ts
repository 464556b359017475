import {
  AssignmentMeetParticipantType,
  MEET_PARTICIPANT_TEAMS,
  MeetParticipantStatus,
  MeetParticipantTag,
  MeetParticipantTeam,
} from '../../../contract/index.ts';
import { sportOfPosition } from '../../core/catalogue.ts';
import { invalid } from '../../core/http/errors.ts';
import { Input, oneOf, orNull } from '../../core/http/input.ts';
import type { User } from '../../core/data/users.ts';
import { secureRandom } from '../../core/auth/tokens.ts';
import { changeMeet } from '../changes.ts';
import { assignRandomTeams } from '../rules/teams.ts';
import { settledTags } from '../rules/entries.ts';
import type { Meet } from '../stored.ts';

/** Assigns confirmed players to random teams of equal size, or clears the teams. */
export function assignTeams(meet: Meet, by: User, input: Input): Meet {
  const type = oneOf(AssignmentMeetParticipantType, input.text('type'));
  const isRandom = type === AssignmentMeetParticipantType.Random;
  const count = isRandom ? (input.integer('num_teams') ?? 0) : 0;
  if (isRandom && (count < 2 || count > MEET_PARTICIPANT_TEAMS.length)) throw invalid();
  return changeMeet(meet.id, { by: by.id }, (draft) => {
    const players = draft.participants.filter(({ status }) => status === MeetParticipantStatus.Approved);
    const teams = isRandom ? assignRandomTeams(players, count, secureRandom) : new Map();
    for (const entry of draft.participants) entry.team_id = teams.get(entry) ?? null;
  });
}

/** Sets a tag or team on several participants. */
export function markMany(meet: Meet, by: User, input: Input): Meet {
  const ids = new Set(input.integers('participant_ids'));
  const [tag, team] = [
    orNull(MeetParticipantTag, input.text('tag')),
    orNull(MeetParticipantTeam, input.text('team_id')),
  ];
  return changeMeet(meet.id, { by: by.id }, (draft) => {
    for (const entry of draft.participants) {
      if (!ids.has(entry.id)) continue;
      if (tag) entry.tags = settledTags([...entry.tags.filter((held) => held !== tag), tag]);
      if (team) entry.team_id = team;
    }
  });
}

/** Saves team and position assignments, and when they are revealed to players. */
export function saveTeams(meet: Meet, by: User, input: Input): Meet {
  const { blind_teams } = input.fields({ blind_teams: 'integer' });
  const assigned = new Map(
    input.records('teams').map((sent) => {
      const assignment = new Input(sent);
      const { tid, pid } = assignment.fields({ tid: 'text', pid: 'integer' });
      if (pid && !sportOfPosition(pid)) throw invalid();
      return [assignment.integer('id'), { tid: tid && oneOf(MeetParticipantTeam, tid), pid }];
    }),
  );
  return changeMeet(meet.id, { by: by.id }, (draft) => {
    if (blind_teams !== undefined) draft.blind_teams = blind_teams || null;
    for (const entry of draft.participants) {
      const team = assigned.get(entry.id);
      if (team?.tid !== undefined) entry.team_id = team.tid || null;
      if (team?.pid !== undefined) entry.position_id = team.pid || null;
    }
  });
}
