import {
  DUPRMatchType,
  PICKLEBALL_SPORT_ID,
  KudoReferenceType,
  MeetParticipantStatus,
  MeetParticipantType,
  MeetPrivacy,
  MeetType,
} from '../../contract/index.ts';
import { answer, newMeet } from './testing.ts';
import { newClub } from '../testing.ts';
import { ok, people, permissionTable, pictureOf } from '../permissionTable.ts';

permissionTable('meets refuse whoever lacks the role', async (server) => {
  const [host, player, other, outsider] = people(server, 'Host', 'Player', 'Other', 'Outsider');
  const { Approved, Declined, Spectator } = MeetParticipantStatus;
  const { PlusOne, Reserved } = MeetParticipantType;
  const { id } = await newMeet(host, { num_players: 8, sport_id: PICKLEBALL_SPORT_ID });
  const meet = `/meets/${id}`;
  const [own, others] = [await answer(player, id, Approved), await answer(other, id, Approved)];
  const entry = `${meet}/participants/${others.id}`;
  const spot = await ok(host.post(`${meet}/participants`, { ref_type: Reserved }));
  const picture = pictureOf(host);
  await ok(host.post(`${meet}/media`, { media_id: picture }));
  const draw = { matches: [{ scores: [{}] }] };
  const [match] = (await ok(host.put(`${meet}/matches/generate`, draw))).matches;
  const set = `/competitions/scores/${match.scores[0].id}`;
  const hidden = await newMeet(host, { privacy: MeetPrivacy.Private });
  const [hiddenMatch] = (await ok(host.put(`/meets/${hidden.id}/matches/generate`, draw))).matches;
  const listing = await newMeet(host, { type: MeetType.Listing });
  const added = await answer(player, listing.id, Spectator);
  const club = await newClub(host, [player]);
  const stat = {
    context_type: 1,
    context_id: own.id,
    score_id: match.scores[0].id,
    sport_stat_id: 1,
    diff: 1,
  };
  return [
    [player, 'put', meet, { name: 'Mine' }],
    [player, 'put', `${meet}/cancellation`],
    [player, 'del', meet],
    [player, 'post', `${meet}/promotion`, { dry_run: true }],
    [player, 'put', `${meet}/teams`, { teams: [] }],
    [player, 'put', `${meet}/player_scoring`, { allow_player_scoring: true }],
    [player, 'post', `${meet}/participants`, { ref_id: outsider.id, status: Approved }],
    [player, 'post', `${meet}/participants`, { ref_type: Reserved, status: Approved }],
    [player, 'post', `${meet}/participants`, { ref_type: PlusOne, ref_id: other.id }],
    [outsider, 'post', `${meet}/participants`, { ref_type: PlusOne }],
    [outsider, 'post', `/meets/${listing.id}/participants`, { ref_id: outsider.id }],
    [player, 'put', `/meets/${listing.id}/participants/${added.id}`, { status: Approved }],
    [player, 'post', `${meet}/participants/assignments`, { num_teams: 2 }],
    [player, 'put', `${meet}/participants/bulk`, { participant_ids: [others.id] }],
    [player, 'put', entry, { status: Declined }],
    [player, 'del', entry],
    [player, 'put', `${entry}/last_seen`],
    [player, 'put', `${meet}/participants/${own.id}/payment`, { payment_type: null }],
    [host, 'put', `${meet}/participants/${spot.id}/swap`, { user_id: outsider.id }],
    [outsider, 'post', `${meet}/media`, { media_id: pictureOf(outsider) }],
    [player, 'post', `${meet}/media`, { media_id: pictureOf(other) }],
    [player, 'del', `${meet}/media/${picture}`],
    [player, 'post', `${meet}/matches/generate`],
    [player, 'put', `${meet}/matches/generate`, draw],
    [player, 'put', `${meet}/matches/${match.id}`, { status: 3 }],
    [player, 'put', `${meet}/matches/${match.id}/reset`],
    [player, 'del', `${meet}/matches/${match.id}`],
    [player, 'del', `${meet}/matches`],
    [player, 'post', '/competitions/scores', { match_id: match.id }],
    [player, 'put', set, { team1_score: 6 }],
    [player, 'del', set],
    [player, 'put', '/competitions/stats', stat],
    [
      host,
      'post',
      '/dupr/submission',
      { match_ids: [match.id], match_type: Object.values(DUPRMatchType)[0] },
    ],
    [player, 'post', '/meets', { ...listing, participants: [], groups: [{ groupId: club.id }] }],
    [outsider, 'get', `/meets/${hidden.id}`],
    [outsider, 'get', `/meets/${hidden.id}/matches`],
    [outsider, 'get', `/competitions/scores/${hiddenMatch.scores[0].id}`],
    [outsider, 'get', `/competitions/stats/summary?meet_id=${hidden.id}`],
    [
      outsider,
      'get',
      `/kudos/by-reference?reference_type=${KudoReferenceType.Meet}&reference_id=${hidden.id}`,
    ],
    [outsider, 'get', `/users/${player.id}/activities`],
    [outsider, 'get', `/players/${player.id}/no-show-history`],
  ];
});
