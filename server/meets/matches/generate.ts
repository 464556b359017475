import { randomUUID } from 'node:crypto';
import {
  CalculatedRankingCriteria,
  CompetitionMatchSourceType,
  CompetitionMatchStatus,
  CompetitionTeamContextType,
  MEET_PARTICIPANT_TEAMS,
  MeetMatchGeneratorScheme,
  MeetParticipantStatus,
  MeetParticipantTag,
  type Id,
  type MeetMatchConfigRecord,
  type MeetParticipantTeam,
} from '../../../contract/index.ts';
import { clock } from '../../core/clock.ts';
import { invalid } from '../../core/http/errors.ts';
import { atMost, type Input, oneOf, orNull } from '../../core/http/input.ts';
import { secureRandom } from '../../core/auth/tokens.ts';
import { canGenerate, generate, generateLadder, type GeneratedMatch } from '../generator/generate.ts';
import type { PlayedMatch } from '../generator/ladder.ts';
import type { Meet } from '../stored.ts';
import { matchesOf, type MatchDraft } from './stored.ts';

const { LadderRun, PresetTeams } = MeetMatchGeneratorScheme;
const { Dropper, NoShow } = MeetParticipantTag;
const MOST_COURTS = 100;

export function configIn(input: Input): MeetMatchConfigRecord {
  const sublocations = [...new Set(atMost(input.integers('sublocations'), MOST_COURTS))];
  if (sublocations.some((court) => court < 0)) throw invalid();
  const teams = new Set(input.texts('team_ids'));
  return {
    scheme: oneOf(MeetMatchGeneratorScheme, input.text('scheme')),
    participantIds: [...new Set(input.integers('participant_ids'))],
    teamIds: MEET_PARTICIPANT_TEAMS.filter((team) => teams.has(team)),
    sublocations,
    rankingCriteria: orNull(CalculatedRankingCriteria, input.text('ranking_criteria')),
    prioritizeLeastMatches: input.flag('prioritize_least_matches') ?? false,
    limitRounds: input.integer('limit_rounds') || null,
  };
}

/** Confirmed players, excluding no-shows and drop-outs. */
const present = (meet: Meet): Id[] =>
  meet.participants
    .filter(
      ({ status, tags }) =>
        status === MeetParticipantStatus.Approved && !tags.includes(NoShow) && !tags.includes(Dropper),
    )
    .map(({ id }) => id);

function planned(meet: Meet, config: MeetMatchConfigRecord): GeneratedMatch<Id | MeetParticipantTeam>[] {
  const { scheme, participantIds, teamIds, sublocations, prioritizeLeastMatches } = config;
  const there = present(meet);
  const chosen = there.filter((id) => participantIds.includes(id));
  // A ladder with no selected players uses everyone present.
  const players = scheme === LadderRun && !chosen.length ? there : chosen;
  const count = scheme === PresetTeams ? teamIds.length : players.length;
  if (!sublocations.length || !canGenerate(scheme, count)) throw invalid('nothing_to_generate');
  if (scheme !== LadderRun)
    return generate<Id | MeetParticipantTeam>(
      scheme,
      scheme === PresetTeams ? teamIds : players,
      sublocations,
      secureRandom,
    );
  const ranking = config.rankingCriteria ?? CalculatedRankingCriteria.Wins;
  const history = matchesOf(meet.id) as unknown as PlayedMatch[];
  return generateLadder(players, sublocations, history, { ranking, prioritizeLeastMatches });
}

const sideOf = (side: readonly (Id | MeetParticipantTeam)[]): MatchDraft['team_1'] => {
  const [team] = side;
  return typeof team === 'string'
    ? {
        id: randomUUID(),
        context_type: CompetitionTeamContextType.MeetTeam,
        context_id: team,
        members: [],
      }
    : {
        id: randomUUID(),
        context_type: CompetitionTeamContextType.MeetCustom,
        context_id: null,
        members: (side as readonly Id[]).map((meet_participant_id) => ({ meet_participant_id })),
      };
};

/** New matches, each with one empty set, in rounds after `lastRound`. */
export function generatedMatches(
  meet: Meet,
  config: MeetMatchConfigRecord,
  lastRound: number,
): Omit<MatchDraft, 'id' | 'place'>[] {
  return planned(meet, config)
    .filter(({ round }) => config.limitRounds == null || round <= config.limitRounds)
    .map(({ round, court, sides: [one, two] }) => ({
      meet_id: meet.id,
      name: null,
      round: lastRound + round,
      sublocation_idx: court,
      source_type: CompetitionMatchSourceType.Generated,
      status: CompetitionMatchStatus.Pending,
      team_1: sideOf(one),
      team_2: sideOf(two),
      scores: [{ id: randomUUID(), created_at: clock.now(), team1_score: null, team2_score: null }],
      integrations: [],
    }));
}
