/*
 * Checks that the seeded demo world still holds the competitions that its pages need. Before the
 * tests, the demo server starts and the stored competitions are turned once into records as Marcus
 * gets them. The tests only read this shared list, so their order does not matter. The first
 * counts competitions for a table of named states, the second compares entries with limits, and
 * the third asks the statistics for the scorers of one competition. An edit to the seeds alone can
 * therefore fail here.
 */
import {
  CompetitionMatchSourceType,
  CompetitionMatchStatus,
  CompetitionParticipantReferenceType,
  CompetitionParticipantRole,
  CompetitionParticipantStatus,
  CompetitionPrivacy,
  CompetitionScoreType,
  CompetitionStage,
  CompetitionStatus,
  CompetitionTeamStatus,
  type CompetitionStatus as Status,
} from '../../contract/index.ts';
import { users } from '../core/data/users.ts';
import { countsIn } from '../statistics/stats.ts';
import { startDemoWorld } from '../testing.ts';
import { competitionRecord } from './records.ts';
import { competitions } from './stored.ts';
import type { Whole } from './testing.ts';

const { Cancelled, Draft, Ended, Open, Started } = CompetitionStatus;
const { Completed } = CompetitionMatchStatus;

let server: Awaited<ReturnType<typeof startDemoWorld>>;
let all: Whole[];
beforeAll(async () => {
  server = await startDemoWorld();
  const marcus = users.first({ email: 'marcus@demo.test' })!;
  // Filled in the hook because the world must be seeded before it can be read. The helpers below
  // look at `all` when they are called, so call them only from inside a test.
  all = competitions.where({}).map((each) => competitionRecord(each, marcus, []) as Whole);
});
afterAll(() => server.close());

const having = (status: Status, isMeant: (competition: Whole) => boolean) =>
  all.filter((competition) => competition.status === status && isMeant(competition)).length;
const confirmed = ({ teams }: Whole) =>
  teams.filter(({ status }) => status === CompetitionTeamStatus.Confirmed);
/**
 * Whatever is not Completed counts as left, even a match that is marked as removed. A stage
 * without matches gives 0, just like one that is fully played.
 */
const left = ({ matches }: Whole, stage: CompetitionStage) =>
  matches.filter((match) => match.stage === stage && match.status !== Completed).length;

test('the demo world has a competition for every state of its pages', () => {
  const { FreeAgent } = CompetitionParticipantRole;
  const { Reserved } = CompetitionParticipantReferenceType;
  const { Requested } = CompetitionParticipantStatus;
  const { Forfeit, Withdrawn } = CompetitionTeamStatus;
  const { Regular } = CompetitionStage;
  // The conditions of one entry must all hold for the same competition, while one competition may
  // satisfy several entries. For example, 'sign-up for pools' needs seven confirmed teams, exactly
  // one of them without a group, plus an ineligible free agent and a requested participant. An
  // eighth confirmed team would rule that competition out.
  const found = {
    'draft without a format': having(Draft, ({ draw_format }) => draw_format == null),
    'draft with a format': having(Draft, ({ draw_format }) => draw_format != null),
    'sign-up for pools': having(
      Open,
      (each) =>
        confirmed(each).length === 7 &&
        confirmed(each).filter(({ group }) => group == null).length === 1 &&
        each.participants.some(({ role, is_eligible }) => role === FreeAgent && !is_eligible) &&
        each.participants.some(({ status }) => status === Requested),
    ),
    'hidden rosters': having(Open, ({ hide_roster }) => hide_roster),
    'a reserved spot': having(Open, ({ participants }) =>
      participants.some(({ reference_type }) => reference_type === Reserved),
    ),
    'one pool match left': having(
      Started,
      (each) =>
        left(each, Regular) === 1 &&
        each.matches.some(({ participants }) => participants.some(({ is_referee }) => is_referee)) &&
        each.matches.some(({ source_type }) => source_type === CompetitionMatchSourceType.User),
    ),
    'brackets of eight and six': having(
      Started,
      (each) => [6, 8].includes(confirmed(each).length) && left(each, Regular) > 2,
    ),
    'waiting to end': having(Started, ({ matches }) => matches.every(({ status }) => status === Completed)),
    'awards and highlights': having(Ended, ({ awards, media }) => awards.length === 4 && media.length === 7),
    'a consolation bracket': having(Ended, ({ matches }) =>
      matches.some(({ stage, status }) => stage === CompetitionStage.Consolation && status === Completed),
    ),
    'a large draw, seeded by hand': having(
      Started,
      (each) => each.manual_seeding && each.matches.length > 17,
    ),
    'forfeited and withdrawn teams': having(Started, ({ teams }) =>
      [Forfeit, Withdrawn].every((wanted) => teams.some(({ status }) => status === wanted)),
    ),
    'a removed match': having(Started, ({ matches }) => matches.some(({ is_removed }) => is_removed)),
    'a tiebreaker set with a line-up': having(Started, ({ matches }) =>
      matches
        .flatMap(({ scores }) => scores)
        .some((set) => set.score_type === CompetitionScoreType.Tiebreaker && set.participants.length > 0),
    ),
    'availability and a referee': having(Started, ({ matches }) =>
      matches.some(
        ({ participants }) => participants.length > 5 && participants.some((row) => row.is_referee),
      ),
    ),
    cancelled: having(Cancelled, () => true),
    private: having(Open, ({ privacy }) => privacy === CompetitionPrivacy.Private),
    'for a tag': having(Open, ({ references }) => references.some((each) => each.sub_reference !== '')),
    bare: having(Open, ({ location, rules }) => !location && !rules),
  };
  // Keeps the states with a count of 0, so a failure prints their names.
  expect(Object.entries(found).filter(([, count]) => count === 0)).toEqual([]);
});

test('no demo competition has more entries than it announces', () => {
  // Compares confirmed teams, not people, with the limit. With a limit of eight, eight teams pass
  // and a ninth is reported.
  const crowded = all.filter((each) => confirmed(each).length > each.participant_max_count!);
  expect(crowded.map(({ name }) => name)).toEqual([]);
});

test('one demo competition has eleven scorers', () => {
  // Seven media items are the mark by which this competition is found. `find` takes the first hit,
  // so another competition with seven could move the check to the wrong one.
  const slam = all.find(({ media }) => media.length === 7)!;
  expect(countsIn({ activity: `competition.${slam.id}` }).size).toBe(11);
});
