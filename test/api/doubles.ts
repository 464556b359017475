import type { CompetitionScoreRecord } from '../../contract/index.ts';
import { createCompetition } from './competitions';
import type { ApiUser } from './user';

type Options = NonNullable<Parameters<typeof createCompetition>[1]>;

/** The only match of a started competition that Marcus runs: Ida (captain) and Omar against Linh (captain) and Hanh. */
export async function createDoubles(as: (who: string) => Promise<ApiUser>, options: Options = {}) {
  const [marcus, ida, omar, linh, hanh] = await Promise.all([
    as('marcus'),
    as('ida'),
    as('omar'),
    as('linh'),
    as('hanh'),
  ]);
  const players = [
    [ida, omar],
    [linh, hanh],
  ];
  const competition = await createCompetition(marcus, { state: 'started', teams: 2, players, ...options });
  const match = competition.matches[0]!;
  const scoreId = match.scores[0]!.id;
  const ids = `${competition.id}/${match.id}`;
  const entryOf = (user: ApiUser) =>
    competition.participants.find(({ reference_id }) => reference_id === user.id)!;
  // The draw decides which team is the first side.
  const isIdaFirst = competition.teams.find(({ id }) => id === match.team1_id)!.name === 'Team 1';
  const sideOf = (user: ApiUser) => (players[0]!.includes(user) === isIdaFirst ? 1 : 2);
  const sets = async (): Promise<CompetitionScoreRecord[]> =>
    (await marcus.send('GET', `/competitions/matches/by-id/${match.id}`)).scores;
  const lineUpEntry = (user: ApiUser) => ({
    competition_participant_id: entryOf(user).competition_participant_id,
    team_number: sideOf(user),
  });
  return {
    marcus,
    ida,
    omar,
    linh,
    hanh,
    competition,
    match,
    scoreId,
    ids,
    sets,
    sideOf,
    lineUpEntry,
    editorUri: `/overlays/matches/upsert-competition-score/${ids}/${scoreId}`,
    /** The first set's points: Team 1, then Team 2. */
    async points() {
      const { team1_score, team2_score } = (await sets())[0]!;
      return isIdaFirst ? [team1_score, team2_score] : [team2_score, team1_score];
    },
    assign: (by: ApiUser, users: ApiUser[]) =>
      by.send('PUT', `/competitions/scores/${scoreId}/participants`, {
        participants: users.map(lineUpEntry),
      }),
  };
}
