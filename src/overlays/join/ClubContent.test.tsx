/*
 * Makes the request for player names fail and checks that a club's join form does not call its
 * admins "Unknown" meanwhile, then that the real name appears once the players load.
 */
import { act, screen } from '@testing-library/react-native';
import { GroupUserStatus } from 'contract';
import stores from '~/stores';
import { as, dev, openPage } from '../../../test/pages';

test("a club's admins have no names until these have loaded", async () => {
  const ida = await as('ida');
  const { groups } = await ida.send('GET', '/groups');
  const { ref_code, users } = await ida.send('GET', `/groups/${groups[0].id}`);
  const admin = users.find(({ status }: { status: GroupUserStatus }) => status === GroupUserStatus.Admin);
  await dev('PUT', 'faults', [{ method: 'GET', path: '/players/userIds', status: 500, times: 99 }]);
  await openPage(`/overlays/join/club/${ref_code}`, { user: 'noah' });
  // Waiting for the heading matters: on a page that has not rendered yet, the absence check below
  // would pass for nothing.
  await screen.findByText('Organized by');
  expect(screen.queryByText('Unknown')).toBeNull();

  await dev('PUT', 'faults', []);
  const { model } = await act(() => stores.services.players.getPlayersByUserId(admin.user_id));
  await screen.findByText(model!.name);
});
