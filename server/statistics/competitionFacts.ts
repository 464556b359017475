import {
  CompetitionStage,
  MatchStageRound,
  type MatchSummaryPlayerRecord,
  type MatchSummaryTeamRecord,
  type Uuid,
} from '../../contract/index.ts';
import {
  competitionMatches,
  competitionParticipants,
  competitions,
  decisionIn,
  faceOf,
  isPoolPlay,
  lineUp,
  maySeeSides,
  nameOfPlayer,
  sideOf,
  type Competition,
  type CompetitionMatch,
  type CompetitionParticipant,
} from '../competitions/index.ts';
import { locationRecord } from '../core/locations.ts';
import { isFinished, type Facts } from './facts.ts';
import { recordedPlayers, type PlayedSides } from './played.ts';

const playerOf = (player: CompetitionParticipant): MatchSummaryPlayerRecord => ({
  context_id: player.id,
  user_id: player.reference_id,
  name: nameOfPlayer(player),
  plus_one: false,
});

/** The team, and its players in the line-ups. */
const definitionOf = (match: CompetitionMatch, side: 1 | 2) =>
  [
    match[`team${side}_id`],
    ...new Set(
      match.scores.flatMap(({ participants }) =>
        participants.flatMap((each) => (each.team_number === side ? each.competition_participant_id : [])),
      ),
    ),
  ].join();

function teamIn(
  match: CompetitionMatch,
  side: 1 | 2,
  played: PlayedSides[number] | undefined,
): MatchSummaryTeamRecord {
  const team = sideOf(match, side);
  const players = recordedPlayers(played, definitionOf(match, side), (id) => {
    const player = competitionParticipants.get(id as Uuid);
    return player && playerOf(player);
  });
  return {
    id: match[`team${side}_id`] ?? '',
    ...(team ? faceOf(team) : { name: null, image_url: null }),
    status: match[`team${side}_status`],
    players: [...(players ?? lineUp(match, side).map(playerOf))],
  };
}

function stageOf(match: CompetitionMatch, competition: Competition): MatchStageRound {
  if (match.stage === CompetitionStage.Playoff) return MatchStageRound.Playoffs;
  if (match.stage === CompetitionStage.Consolation) return MatchStageRound.Consolation;
  return isPoolPlay(competition) ? MatchStageRound.Pool : MatchStageRound.Round;
}

export function competitionFacts(id: Uuid, played?: PlayedSides): Facts | null {
  const match = competitionMatches.get(id);
  const competition = match && competitions.get(match.competition_id);
  if (!match || !competition) return null;
  const [team1, team2] = [teamIn(match, 1, played?.[0]), teamIn(match, 2, played?.[1])] as const;
  const { sport_id, community_id, start_datetime, theme } = competition;
  const { round, sublocation_idx, status, integrations } = match;
  const record = {
    id,
    match_id: id,
    meet_id: null,
    competition_id: competition.id,
    context_id: competition.id,
    context_name: competition.name,
    context_datetime: start_datetime,
    datetime: match.start_datetime ?? start_datetime,
    sport_id,
    community_id,
    group_id: competition.references[0]?.reference_id ?? null,
    location_name: locationRecord(competition.location_id)?.name ?? null,
    sublocation_idx,
    sublocation_label: sublocation_idx == null ? null : (theme.sublocation_labels?.[sublocation_idx] ?? null),
    stage_round: stageOf(match, competition),
    round,
    status,
    winner: decisionIn(match),
    team1,
    team2,
    scores: match.scores.map(({ score_type, team1_score, team2_score, participants }) => {
      const playing = (side: 1 | 2, all: readonly MatchSummaryPlayerRecord[]) => {
        const named = participants.filter(({ team_number }) => team_number === side);
        const ids = new Set(named.map((each) => each.competition_participant_id));
        return ids.size ? all.filter(({ context_id }) => ids.has(context_id as Uuid)) : [...all];
      };
      return {
        score_type,
        team1_score,
        team2_score,
        team1_players: playing(1, team1.players),
        team2_players: playing(2, team2.players),
      };
    }),
    integrations,
  };
  return {
    record,
    activity: `competition.${competition.id}`,
    definitions: [definitionOf(match, 1), definitionOf(match, 2)],
    isFinished: isFinished(record) && !match.is_removed,
    absent: new Set(),
    isSeenBy: (viewer) => maySeeSides(viewer, competition),
  };
}
