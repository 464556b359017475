import { randomUUID } from 'node:crypto';
import {
  CompetitionDrawFormatType,
  CompetitionParticipantReferenceType,
  CompetitionParticipantStatus,
  CompetitionParticipantType,
  CompetitionPrivacy,
  CompetitionStatus,
  CompetitionTeamStatus,
  UserRole,
} from '../../contract/index.ts';
import { load, newCompetition } from './testing.ts';
import { newClub } from '../testing.ts';
import { ok, people, permissionTable, pictureOf } from '../permissionTable.ts';

permissionTable('competitions refuse whoever lacks the role', async (server) => {
  const [admin, captain, rival, outsider, referee] = people(
    server,
    'Admin',
    'Captain',
    'Rival',
    'Outsider',
    'Referee',
  );
  const staff = server.newPerson('Staff', { role: UserRole.Admin });
  const format = { draw_format: CompetitionDrawFormatType.SingleRoundRobin };
  const forTeams = { participant_type: CompetitionParticipantType.Team, participant_max_size: 4 };
  const { id } = await newCompetition(admin, format, forTeams);
  const path = `/competitions/${id}`;
  await ok(captain.post(`${path}/teams`, { name: 'Own' }));
  const rivals = await ok(rival.post(`${path}/teams`, { name: 'Rivals' }));
  for (const each of (await load(admin, id)).teams)
    await ok(admin.put(`${path}/teams/${each.id}`, { status: CompetitionTeamStatus.Confirmed }));
  await ok(admin.put(`${path}/matches/reveal-draw`, { reveal_draw: false }));
  const reserved = { reference_type: CompetitionParticipantReferenceType.Reserved };
  const spot = await ok(admin.post(`${path}/participants`, reserved));
  const byHand = await ok(admin.post('/competitions/matches', { competition_id: id }));
  const drawn = (await load(admin, id)).matches.find((each) => each.id !== byHand.id)!;
  const [team, match, set] = [
    `${path}/teams/${rivals.id}`,
    `${path}/matches/${drawn.id}`,
    `/competitions/scores/${drawn.scores[0]!.id}`,
  ];
  const declined = await ok(referee.post(`${path}/participants`));
  await ok(
    admin.put(`${match}/participants/${randomUUID()}`, {
      competition_participant_id: declined.id,
      is_referee: true,
    }),
  );
  await ok(
    admin.put(`${path}/participants/${declined.id}`, { status: CompetitionParticipantStatus.Declined }),
  );
  const rivalId = rivals.participants[0].id;
  const award = await ok(admin.post('/awards', { competition_id: id, name: 'Fair play' }));
  const hidden = await newCompetition(admin, format, { privacy: CompetitionPrivacy.Private });
  const hiddenAward = await ok(admin.post('/awards', { competition_id: hidden.id, name: 'Fair play' }));
  const club = await newClub(outsider);
  const stat = {
    context_type: 2,
    context_id: rivalId,
    score_id: drawn.scores[0]!.id,
    sport_stat_id: 1,
    diff: 1,
  };
  return [
    [captain, 'put', path, { name: 'Mine' }],
    [captain, 'del', path],
    [staff, 'del', path],
    [captain, 'put', `${path}/status`, { status: CompetitionStatus.Cancelled }],
    [captain, 'put', `${path}/restart`],
    [captain, 'post', `${path}/resolve`],
    [captain, 'put', `${path}/lock_registration`, { lock_registration: true }],
    [captain, 'put', `${path}/hide-roster`, { hide_roster: true }],
    [captain, 'put', `${path}/theme`],
    [captain, 'get', `${path}/access`],
    [captain, 'put', `${path}/access_token`],
    [captain, 'del', `${path}/access_token`],
    [captain, 'put', `${path}/media/${pictureOf(captain)}`, { type: 1 }],
    [admin, 'put', `${path}/media/${pictureOf(captain)}`, { type: 1 }],
    [admin, 'put', path, { references: [{ reference_id: club.id, sub_reference: '' }] }],
    [outsider, 'post', `${path}/participants`, reserved],
    [captain, 'post', `${path}/participants`, { reference_id: outsider.id }],
    [captain, 'put', `${path}/participants/${rivalId}`, { notes: 'Slow' }],
    [captain, 'del', `${path}/participants/${rivalId}`],
    [admin, 'put', `${path}/participants/${spot.id}/swap`, { user_id: outsider.id }],
    [admin, 'put', `${path}/participants/resolve`, { user_id: outsider.id }],
    [captain, 'put', team, { name: 'Losers' }],
    [captain, 'put', `${team}/avatar`, { data: null }],
    [captain, 'del', team],
    [captain, 'post', `${team}/members`, { members: [{ player_id: outsider.id }] }],
    [captain, 'post', `/competitions/teams/${rivals.id}/members`, { operation: 'REPLACE', members: [] }],
    [captain, 'put', `${team}/members/${rivalId}`, { status: CompetitionParticipantStatus.Declined }],
    [captain, 'del', `${team}/members/${rivalId}`],
    [captain, 'put', `${path}/teams/groups`],
    [captain, 'put', `${path}/teams/seeds`, []],
    [captain, 'post', `${path}/teams/randomize-seeds`],
    [captain, 'put', `${path}/matches/format`, format],
    [captain, 'put', `${path}/matches/reveal-draw`, { reveal_draw: true }],
    [captain, 'put', `${path}/matches/reset`],
    [captain, 'get', `/competitions/matches/by-id/${drawn.id}`],
    [captain, 'post', '/competitions/matches', { competition_id: id }],
    [captain, 'del', `/competitions/matches/${byHand.id}`],
    [captain, 'put', match, { notes: 'Moved' }],
    [captain, 'put', `${match}/finalization`, { is_finalized: true }],
    [captain, 'put', `${match}/forfeit`],
    [captain, 'put', `${match}/removal`, { is_removed: true }],
    [captain, 'put', `${match}/reset`],
    [captain, 'put', `${match}/participants/${randomUUID()}`, { competition_team_id: rivals.id }],
    [captain, 'put', set, { team1_score: 6 }],
    [referee, 'put', set, { team1_score: 6 }],
    [outsider, 'put', `${set}/participants`, { participants: [] }],
    [captain, 'put', '/competitions/stats', stat],
    [captain, 'post', '/awards', { competition_id: id, name: 'Best captain' }],
    [captain, 'put', `/awards/${award.id}`, { name: 'Mine' }],
    [captain, 'del', `/awards/${award.id}`],
    [admin, 'post', '/awards', { name: 'Player of the month' }],
    [outsider, 'get', `/awards/${hiddenAward.id}`],
    [outsider, 'get', `/competitions/${hidden.id}`],
  ];
});
