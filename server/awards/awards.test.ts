/*
 * Tests awards over HTTP, together with the functions that settle, list and forget those of a
 * competition. The competition is a pretend one, "cup", which reads `winner` and `hasLeft`
 * whenever it is asked, so the tests steer it by assigning these. The tests share one server and
 * these variables, so their order matters: the first sets `winner` back to null, and the second
 * leaves `hasLeft` true.
 */
import { AwardRecipientType, AwardSourceType, AwardStatus, AwardType } from '../../contract/index.ts';
import { startServer, type Client } from '../testing.ts';
import { awardingCompetition, awardsOf, forgetAwards, settleAwards } from './index.ts';

const TENNIS = 2;
const { CompetitionTeam } = AwardRecipientType;
const { CompetitionFirstPlace: First, CompetitionGeneric: Custom, ComnunityMonthlyStreetCred } = AwardType;

let server: Awaited<ReturnType<typeof startServer>>;
let organizer: Client;
let player: Client;
/** The winning team, or null until the competition has ended. */
let winner: string | null = null;
/**
 * Once true, the team "aces" has no holders any more.
 */
let hasLeft = false;
beforeAll(async () => {
  server = await startServer();
  [organizer, player] = [server.newPerson('Ana'), server.newPerson('Bo')];
  awardingCompetition.implement((id) =>
    id !== 'cup'
      ? null
      : {
          name: 'Spring cup',
          sport_id: TENNIS,
          community_id: 1,
          isAdmin: ({ id: who }) => who === organizer.id,
          maySee: () => true,
          winnerOf: () => (winner ? { recipient_type: CompetitionTeam, recipient_id: winner } : null),
          // Only "aces" is known, with Bo as its one member, which is why its awards show up among
          // his trophies.
          holders: ({ recipient_id }) =>
            recipient_id === 'aces' && !hasLeft
              ? { recipient_name: 'Aces', recipient_image_url: null, user_ids: [player.id] }
              : null,
        },
  );
});
afterAll(() => server.close());

const add = (who: Client, award: object) => who.post('/awards', { competition_id: 'cup', ...award });
const trophies = async () => (await player.get(`/players/${player.id}/achievements`)).body;

test('a place award goes to the winner, unless the organizer overrides it', async () => {
  const { body: award } = await add(organizer, { type: First, name: 'Golden racket' });
  expect(award).toMatchObject({ source_type: AwardSourceType.System, recipient_id: null, sport_id: TENNIS });
  // Adding the same place award again returns the existing one instead of a second.
  expect((await add(organizer, { type: First })).body.id).toBe(award.id);

  winner = 'aces';
  // Assigning `winner` only changes what the pretend competition answers. This call hands the
  // award to that team.
  settleAwards('cup');
  expect(await trophies()).toMatchObject([
    { award_id: award.id, award_name: 'Golden racket', context_name: 'Spring cup', recipient_name: 'Aces' },
  ]);
  await organizer.put(`/awards/${award.id}/status`, { status: AwardStatus.Disabled });
  expect(await trophies()).toEqual([]);
  const enabled = await organizer.put(`/awards/${award.id}/status`, { status: AwardStatus.Enabled });
  // `[{}]` matches a list of exactly one trophy, whatever its contents.
  expect([enabled.body[0].status, await trophies()]).toMatchObject([AwardStatus.Enabled, [{}]]);

  // Given by hand and to nobody, so the award leaves the team although it is still the winner.
  const byHand = { source_type: AwardSourceType.User, recipient_type: null, recipient_id: null };
  await organizer.put(`/awards/${award.id}`, byHand);
  expect(await trophies()).toEqual([]);
  const back = await organizer.put(`/awards/${award.id}`, { source_type: AwardSourceType.System });
  // Going back to the system source finds the winner again at once, without another call of
  // `settleAwards`.
  expect(back.body[0].recipient_id).toBe('aces');

  // A result that is withdrawn takes the trophy away again.
  winner = null;
  settleAwards('cup');
  expect(await trophies()).toEqual([]);
});

test('organizers give custom awards to participants', async () => {
  const { body: award } = await add(organizer, {
    type: Custom,
    name: 'Loudest cheer',
    image_key: 'vote_funny',
  });
  const path = `/awards/${award.id}`;
  const to = (recipient_id: string) => ({ recipient_type: CompetitionTeam, recipient_id });
  // The competition returns no holders for this team, so it can't receive an award.
  expect((await organizer.put(path, to('nobody'))).status).toBe(400);
  expect((await organizer.put(path, to('aces'))).body).toMatchObject([
    { name: 'Loudest cheer', ...to('aces') },
  ]);
  expect(await trophies()).toHaveLength(1);
  expect((await player.get(path)).body).toHaveLength(1);
  // All three requests are sent while the array is built and then awaited in turn. Holding the
  // award doesn't entitle Bo to change it.
  for (const refused of [player.put(path, {}), player.del(path), add(player, { type: Custom })])
    expect((await refused).status).toBe(403);
  expect((await add(organizer, { type: ComnunityMonthlyStreetCred })).status).toBe(400);

  hasLeft = true;
  // The recipient can no longer be found, but renaming and disabling the award still have to work,
  // as neither chooses a recipient.
  expect((await organizer.put(path, { name: 'Best fan' })).body).toMatchObject([{ name: 'Best fan' }]);
  const disabled = await organizer.put(`${path}/status`, { status: AwardStatus.Disabled });
  expect(disabled.body).toMatchObject([{ status: AwardStatus.Disabled }]);

  await organizer.del(path);
  // The elements are evaluated in order, so the trophies are read before the second deletion,
  // which succeeds although the award is already gone.
  expect([await trophies(), (await organizer.del(path)).status]).toEqual([[], 204]);
  // The place award of the first test still exists here, so the empty list shows that this call
  // removes what is left.
  forgetAwards('cup');
  expect(awardsOf('cup')).toEqual([]);
});
