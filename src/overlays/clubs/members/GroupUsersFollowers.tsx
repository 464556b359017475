/*
 * Lists the users of an outside club as rows of faces, without the filters, search or groups of
 * the full members list. The users are taken in the order of the group and with any status. A tap
 * opens the player's profile, or for an admin of the club a menu to remove the follower.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { chunk } from '~/common/utilities';
import { openPlayer } from '~/components/players/openPlayer';
import { PlayerActiveAvatarBox } from '~/components/players/PlayerActiveAvatarBox';
import { Colors, EmptyState, FlashList, Images, scale } from '~/components/ui';
import stores from '~/stores';
import type { Group, GroupUser } from '~/stores/groups';
import { removeMembership } from '../clubActions';
import { FaceRow, FACES_PER_ROW, FaceTile } from '../shared/FaceTile';
import { memberName } from './memberOrder';

/**
 * An observer for each face, so a change to one follower need not render the whole list.
 */
const ClubFollower = observer(({ group, follower }: { group: Group; follower: GroupUser }) => {
  const { userId, user } = follower;
  // For admins this menu takes the place of the profile, and it has no entry that leads there.
  const offerRemoval = () =>
    stores.services.app.ui.showActionSheet({
      title: memberName(follower),
      options: [
        {
          text: i18n.s('groups:remove_from_club'),
          textColor: Colors.RED,
          // Passes no status, unlike the card in the members list, which also says whether a
          // request or an invitation is being removed.
          action: () => void removeMembership(group, userId),
        },
      ],
    });
  return (
    <FaceTile
      userId={userId}
      mark={<PlayerActiveAvatarBox player={user} contextSize={82} />}
      onPress={group.isUserAdmin ? offerRemoval : () => openPlayer(userId)}
    />
  );
});

/** Who follows an outside club. */
export const GroupUsersFollowers = observer(({ group }: { group: Group }) => (
  <FlashList
    data={chunk(group.users, FACES_PER_ROW)}
    keyExtractor={(row) => String(row[0]!.userId)}
    renderItem={({ item }) => (
      <FaceRow items={item}>{(follower) => <ClubFollower group={group} follower={follower} />}</FaceRow>
    )}
    ListEmptyComponent={<EmptyState picture={Images.noResults()} title={i18n.s('groups:no_members')} />}
    contentContainerStyle={styles.content}
  />
));

const styles = StyleSheet.create({ content: { paddingTop: scale(10), paddingBottom: scale(100) } });
