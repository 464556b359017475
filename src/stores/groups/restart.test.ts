import { DenormalizedGroupScope as Scope, GroupType, GroupUserStatus } from 'contract';
import type { Stores } from '~/stores';
import { eventually, launch, quit } from '../../../test/app';
import { network } from '../../../test/network';
import { type BackEnd, startBackEnd } from '../../../test/server';

const HOME = [Scope.Tags, Scope.Counts, Scope.CoverMedia, Scope.NextActivity, Scope.User];
const TENNIS = 2;

let server: BackEnd;

beforeAll(async () => {
  server = await startBackEnd();
});
afterAll(async () => {
  network.isOffline = false;
  await quit();
  await server.stop();
});

async function open(): Promise<Stores> {
  const app = await launch({ url: server.url });
  await app.services.app.start();
  return app;
}

const seen = ({ states }: Stores) =>
  states.groups.joinedGroups.map((club) => ({
    ...club.toJSON(),
    people: club.users.map((user) => user.toJSON()),
    tags: club.tags.map((tag) => tag.toJSON()),
  }));

test('a restart restores the clubs, and the next load finds them unchanged', async () => {
  const app = await open();
  const hana = await server.newPlayer();
  await app.services.auth.loginWithEmail(hana.email, hana.password);
  await eventually(() => app.states.navigation.activeUri === '/screens/home');
  const { groups } = app.services;
  for (const name of ['Net Gains', 'Early Birds']) {
    const draft = groups.resetNewGroup(GroupType.Standard);
    Object.assign(draft, { name, communityId: 4, sportId: TENNIS, enableAutoApproval: false });
    await groups.group.saveGroup(-1);
    groups.updatePaymentInfo(draft.id, 'Bring cash');
    const tag = crypto.randomUUID();
    await groups.groupTag.createGroupTag(draft.id, tag, 'Team A', 1, 1);
    await groups.groupTag.upsertGroupTagUser(draft.id, tag, hana.userId, 2_000_000_000);
    await groups.groupUser.onTogglePin(draft.id, hana.userId);
  }
  // The last live update would load the clubs once more.
  await app.states.app.mqttGateway.disconnect();
  await groups.loadUserGroups(HOME);
  const before = seen(app);
  expect(before).toMatchObject([
    { name: 'Early Birds' },
    { payment_info: 'Bring cash', enable_auto_approval: false },
  ]);
  expect(before[1]!.people).toMatchObject([{ status: GroupUserStatus.Admin, is_pinned: true }]);

  (require('~/common/storage') as typeof import('~/common/storage')).Storage.locals.flush();
  await quit();
  network.isOffline = true;
  const restarted = await open();
  expect(seen(restarted)).toEqual(before);

  network.isOffline = false;
  const hashes = restarted.states.groups.groups.map(({ hash }) => hash);
  const { body } = await restarted.services.groups.api.loadGroupsByUser(hana.userId, hashes, HOME);
  expect(body).toEqual({ groups: [] });
});
