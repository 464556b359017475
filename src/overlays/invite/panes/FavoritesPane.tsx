/*
 * Lists the invitation's favourites as rows, or an empty state when there are none. As an observer
 * it switches between the two when the favourites change. The footer for inviting a friend to the
 * app belongs to the list, so the empty state does not have it.
 */
import { observer } from 'mobx-react-lite';
import i18n from '~/common/i18n';
import { EmptyState, FlashList, Images } from '~/components/ui';
import type { Invitation } from '../Invitation';
import { InviteFriendsFooterComponent } from './InviteFriendsFooterComponent';
import { RowPlayer } from './RowPlayer';

export const FavoritesPane = observer(({ invitation }: { invitation: Invitation }) =>
  invitation.favorites.length ? (
    <FlashList
      data={invitation.favorites}
      keyExtractor={({ userId }) => String(userId)}
      renderItem={({ item }) => <RowPlayer player={item} invitation={invitation} />}
      ListFooterComponent={<InviteFriendsFooterComponent onInviteFriend={invitation.inviteToApp} />}
      keyboardDismissMode="on-drag"
    />
  ) : (
    <EmptyState
      picture={Images.favorites()}
      title={i18n.s('InviteFriendsOverlay:no_favorited_title')}
      text={i18n.s('InviteFriendsOverlay:no_favorited_body')}
    />
  ),
);
