/*
 * Plays through a declined invitation with real requests: one user creates a private club and
 * invites another, who then signs in, finds the club and declines on its card. The card keeps the
 * same club object throughout, so the test shows that the card updates without a fresh list from
 * its parent.
 */
import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { GroupUserStatus, GroupVisibility, PICKLEBALL_SPORT_ID } from 'contract';
import i18n from '~/common/i18n';
import stores from '~/stores';
import { as, signIn } from '../../../test/pages';
import { FindGroupsFullClubCard } from './FindGroupsFullClubCard';

const LOS_ANGELES = 4;

test('a declined invitation to a private club leaves the card', async () => {
  const [marcus, omar] = await Promise.all([as('marcus'), as('omar')]);
  const { id } = await marcus.send('POST', '/groups', {
    name: 'Palms Paddlers',
    community_id: LOS_ANGELES,
    sport_id: PICKLEBALL_SPORT_ID,
    visibility: GroupVisibility.Private,
  });
  // The invitation has to exist before the clubs are loaded, or the listed club would not carry
  // the invited status that brings up the buttons.
  await marcus.send('PUT', `/groups/${id}/users/${omar.id}`, { status: GroupUserStatus.Invited });
  await signIn('omar');
  const { models } = await stores.services.groups.loadCommunityGroups({ keyword: 'Palms Paddlers' });
  await render(<FindGroupsFullClubCard club={models![0]!} />);
  await fireEvent.press(screen.getByText(i18n.s('common:decline')));
  // Declining takes several asynchronous steps, hence the wait. The buttons depend on the same
  // status as the label, so they can be checked right after it.
  await waitFor(() => expect(screen.queryByText(i18n.s('meets:invited'))).toBeNull());
  expect(screen.queryByText(i18n.s('common:decline'))).toBeNull();
});
