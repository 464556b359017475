/*
 * Shows the players found by a search, one row each, with the offer to invite a friend to the app
 * at the end. Players are filtered while rows render, not in the list, so a page can hold more
 * players than it shows.
 */
import { observer } from 'mobx-react-lite';
import { LoadingRows } from '~/components/loading';
import { PagedListView } from '~/components/ui';
import stores from '~/stores';
import type { Player } from '~/stores/players';
import type { Invitation } from '../Invitation';
import { InviteFriendsFooterComponent } from './InviteFriendsFooterComponent';
import { RowPlayer } from './RowPlayer';

/** The search results. */
export const PeoplePane = observer(({ invitation }: { invitation: Invitation }) => {
  const { results } = invitation;
  // The previous results would be one tap away from being invited under the wrong name.
  if (results.isSearchPending) return <LoadingRows />;
  const { blockedUserIds, blockedByUserIds } = stores.states.user;
  const blocked = new Set([...blockedUserIds, ...blockedByUserIds]);
  // A picked player leaves the results at once. Unavailable ones stay listed, and RowPlayer dims
  // them.
  const isListed = ({ userId }: Player) => !blocked.has(userId) && !invitation.isPicked(userId);
  const footer = <InviteFriendsFooterComponent onInviteFriend={invitation.inviteToApp} />;
  return (
    <PagedListView
      list={results}
      renderItem={(player) => isListed(player) && <RowPlayer player={player} invitation={invitation} />}
      empty={footer}
      footer={footer}
    />
  );
});
