/*
 * Turns one stored meet match into the facts the statistics work with: a summary record, the
 * activity key, a definition string per side, the absentees, and a check of who may see it. The
 * match leads to its meet, and both sides are resolved to players before the record is put
 * together. Players come from the recorded sides as long as a side's definition still fits, and
 * otherwise from the meet's present participants. Nothing is stored here, so a later call can give
 * another answer once the match, the meet or the clock has moved on.
 */
import {
  CompetitionMatchTeamStatus,
  CompetitionScoreType,
  CompetitionTeamContextType,
  MeetParticipantStatus,
  MeetParticipantType,
  wasAbsent,
  type MatchSummaryPlayerRecord,
  type MatchSummaryTeamRecord,
  type Uuid,
} from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import { users } from '../core/data/users.ts';
import { locationRecord } from '../core/locations.ts';
import { isIn, maySeeSides, meetMatches, meets, type Entry, type Match, type Meet } from '../meets/index.ts';
import { isFinished, winnerOf, type Facts } from './facts.ts';
import { recordedPlayers, type PlayedSides } from './played.ts';

type Side = Match['team_1'];

/** Results count from so long before the start on: some play early, but nobody a year ahead. */
const EARLIEST = 86400;

/**
 * The user id is left out for a plus-one and for somebody who is no longer in. `recordedPlayers`
 * reads a missing user id as having left, so filling it in here would change whom a past result
 * shows.
 */
function playerOf(entry: Entry): MatchSummaryPlayerRecord {
  const { id, reference_id, reference_type, external_reference } = entry;
  const isGuest = reference_type === MeetParticipantType.PlusOne;
  const user_id = isGuest || !isIn(entry) ? null : reference_id;
  const name = external_reference?.name ?? users.get(reference_id ?? 0)?.name ?? null;
  return { context_id: id, user_id, name, plus_one: isGuest };
}

/**
 * A preset team is whoever is approved in it at this moment, while other sides are looked up by
 * the entries they list, whatever their status. Both results follow the order of the meet's
 * participants, not that of the side's members.
 */
function entriesOn({ context_type, context_id, members }: Side, { participants }: Meet): readonly Entry[] {
  if (context_type === CompetitionTeamContextType.MeetTeam)
    return participants.filter(
      ({ team_id, status }) => team_id === context_id && status === MeetParticipantStatus.Approved,
    );
  const ids = new Set(members.map((member) => member.meet_participant_id));
  return participants.filter(({ id }) => ids.has(id));
}

/** Whoever was picked for a match by name has played it. */
const absentFrom = ({ context_type, context_id }: Side, { participants }: Meet) =>
  context_type === CompetitionTeamContextType.MeetTeam
    ? participants
        .filter((entry) => entry.team_id === context_id && wasAbsent(entry.tags))
        .map(({ id }) => id)
    : [];

/**
 * Compared as a plain string with the one stored for a played side. Members 5 and 9 end it in
 * "5,9", so the same members in another order count as a new definition. Somebody's move to
 * another team is not looked at here.
 */
const definitionOf = ({ context_type, context_id, members }: Side) =>
  [context_type, context_id, ...members.map((member) => member.meet_participant_id)].join();

/**
 * Only null from `recordedPlayers` leads to the present entries. A recorded side that comes out
 * empty stays empty.
 */
function sideOf(side: Side, meet: Meet, played: PlayedSides[number] | undefined): MatchSummaryTeamRecord {
  const players = recordedPlayers(played, definitionOf(side), (id) => {
    const entry = meet.participants.find((each) => each.id === id);
    return entry ? playerOf(entry) : null;
  });
  return {
    id: side.id,
    name: side.context_id,
    image_url: null,
    status: CompetitionMatchTeamStatus.Confirmed,
    players: [...(players ?? entriesOn(side, meet).map(playerOf))],
  };
}

/**
 * Gives null once the match or its meet is gone. Without `played`, both sides are read from the
 * present participants.
 */
export function meetFacts(id: Uuid, played?: PlayedSides): Facts | null {
  const match = meetMatches.get(id);
  const meet = match && meets.get(match.meet_id);
  if (!match || !meet) return null;
  const [team1, team2] = [
    sideOf(match.team_1, meet, played?.[0]),
    sideOf(match.team_2, meet, played?.[1]),
  ] as const;
  const { round, sublocation_idx, status, integrations } = match;
  const { sport_id, community_id, start_datetime } = meet;
  const record = {
    id,
    match_id: id,
    meet_id: meet.id,
    competition_id: null,
    context_id: meet.id,
    context_name: meet.name,
    context_datetime: start_datetime,
    datetime: start_datetime,
    sport_id,
    community_id,
    group_id: meet.groups[0]?.groupId ?? null,
    location_name: locationRecord(meet.location_id)?.name ?? null,
    sublocation_idx,
    sublocation_label: null,
    stage_round: null,
    round,
    status,
    winner: winnerOf(match.scores),
    team1,
    team2,
    scores: match.scores.map(({ score_type, team1_score, team2_score }) => ({
      score_type: score_type ?? CompetitionScoreType.Standard,
      team1_score,
      team2_score,
      team1_players: team1.players,
      team2_players: team2.players,
    })),
    integrations,
  };
  // `isFinished` combines the result with the start: a meet that begins 86400 from now already
  // counts, one that begins at 86401 does not yet. The value therefore changes with time, even if
  // nobody touches the match.
  return {
    record,
    activity: `meet.${meet.id}`,
    definitions: [definitionOf(match.team_1), definitionOf(match.team_2)],
    isFinished: isFinished(record) && start_datetime <= clock.now() + EARLIEST,
    absent: new Set([...absentFrom(match.team_1, meet), ...absentFrom(match.team_2, meet)]),
    isSeenBy: (viewer) => maySeeSides(viewer, match, meet),
  };
}
