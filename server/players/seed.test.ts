import { CoachStatus, ReviewType, sportsById } from '../../contract/index.ts';
import { coaches } from '../coaches/stored.ts';
import { users } from '../core/data/users.ts';
import { ALL_TIME, ranked } from '../kudos/cred.ts';
import { reviews } from '../reviews/stored.ts';
import { settings } from '../core/settings.ts';
import { startDemoWorld } from '../testing.ts';
import { trophiesOf } from './index.ts';

const BADMINTON = 1;
const HO_CHI_MINH_CITY = 1;

let server: Awaited<ReturnType<typeof startDemoWorld>>;
beforeAll(async () => {
  server = await startDemoWorld();
});
afterAll(() => server.close());

test('demo leaderboards vary in length, and Linh has an award', () => {
  const lengths = sportsById
    .get(BADMINTON)!
    .kudo_dimensions.map(
      ({ id }) =>
        ranked({ community_id: HO_CHI_MINH_CITY, timeframe: ALL_TIME, kudo_dimension_id: id }).length,
    );
  expect(lengths).toEqual(expect.arrayContaining([0, 1, 3, 6]));
  expect(trophiesOf(users.first({ email: 'linh@demo.test' })!.id).length).toBeGreaterThan(0);
});

test('the demo world has endorsements, warnings and coaches', () => {
  const counts = (type: ReviewType) => {
    const found = reviews.where({}).filter(({ review_type }) => review_type === type);
    const byTarget = Map.groupBy(found, ({ target_user_id }) => target_user_id);
    return [...byTarget.values()].map(({ length }) => length);
  };
  expect(Math.max(...counts(ReviewType.Endorsement))).toBe(33);
  expect(counts(ReviewType.Warning).toSorted()).toEqual([3, 4]);
  const coaching = Map.groupBy(coaches.where({}), ({ status }) => status);
  expect([...coaching.keys()].toSorted()).toEqual([CoachStatus.Active, CoachStatus.Inactive]);
});

test('the closed accounts show their messages at sign-in for as long as the demo world exists', async () => {
  await server.anybody.put('/dev/clock', { by: 40 * 86400 });
  const signIn = async (name: string) =>
    (
      await server.anybody.post('/auth/token', {
        email: `${name}@demo.test`,
        password: settings.demoPassword,
      })
    ).status;
  expect([await signIn('leaving'), await signIn('blocked')]).toEqual([410, 403]);
});
