/*
 * Draws one face in the members list, with its mark, its notes and, where the viewer may accept a
 * request, a button for it. What the card shows comes from a computed view of the group and the
 * member; what a tap does depends on the viewer's status and on the member's. The button and the
 * menu share one async action per card.
 */
import { GroupUserStatus } from 'contract';
import { compareStructural, computed } from 'mobx';
import { observer } from 'mobx-react-lite';
import { useMemo } from 'react';
import { StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { useAsyncAction } from '~/components/forms';
import { openPlayer } from '~/components/players/openPlayer';
import { Button, Colors, scale } from '~/components/ui';
import stores from '~/stores';
import type { Group, GroupTag, GroupUser } from '~/stores/groups';
import { removeMembership } from '../clubActions';
import { FaceNote, FaceTile, MemberMark } from '../shared/FaceTile';
import { RedDot } from '../shared/RedDot';
import { memberCardView } from './memberCardView';
import { memberName } from './memberOrder';

/**
 * The type says in which part of the list the card stands, since the same person can appear in
 * both.
 */
interface Props {
  group: Group;
  groupUser: GroupUser;
  type: 'admins' | 'members';
  /** The tag that filters the list. */
  activeGroupTag?: GroupTag;
}

const { Admin, Invited, Member, Request } = GroupUserStatus;

type Answer = ReturnType<typeof useAsyncAction>;

/** From a menu, which may have been open for a while. */
const admit = (group: Group, userId: number, status: GroupUserStatus) =>
  stores.services.groups.groupUser.changeGroupUserStatus(group.id, userId, status, { seen: Request });

/**
 * A viewer who is not an admin gets the player's profile. An admin gets the membership page for
 * someone already in the club, and a menu for someone who asked or was invited.
 */
function openMember(group: Group, member: GroupUser, answer: Answer): void {
  const { userId, status } = member;
  const { app, navigation } = stores.services;
  if (group.userStatus !== Admin) return openPlayer(userId);
  if (status !== Invited && status !== Request)
    return void navigation.post(`/overlays/groups/group-user/${group.id}/${userId}`);
  // Offered for a request only. With an invitation the menu holds just the profile and the
  // cancelling.
  const accept = [
    { text: i18n.s('groups:make_member'), action: () => answer.run(() => admit(group, userId, Member)) },
    { text: i18n.s('groups:make_admin'), action: () => answer.run(() => admit(group, userId, Admin)) },
  ];
  // The same call removes either kind of pending membership; only the wording differs.
  const remove =
    status === Request ? 'groups:decline_request' : 'MeetDetailParticipantsComponent:cancelInvitation';
  app.ui.showActionSheet({
    title: memberName(member),
    options: [
      { text: i18n.s('common:view_player_profile'), action: () => openPlayer(userId) },
      ...(status === Request ? accept : []),
      {
        text: i18n.s(remove),
        textColor: Colors.RED,
        // Passes on the status that was read when the menu opened, not the one at the time of the
        // tap.
        action: () => answer.run(() => removeMembership(group, userId, status)),
      },
    ],
  });
}

/**
 * Renders again when its props change or when the values of the view do, not at each change in the
 * group.
 */
export const GroupProfileMemberCardComponent = observer(
  ({ group, groupUser, type, activeGroupTag }: Props) => {
    // A model is observed as a whole. Comparing the values keeps a change to one member from rendering every card.
    const view = useMemo(
      () =>
        computed(() => memberCardView(group, groupUser, type, activeGroupTag), { equals: compareStructural }),
      [group, groupUser, type, activeGroupTag],
    );
    // Reading the view here is what subscribes the card to it.
    const { userId, status, mark, canAccept, tags, expiry } = view.get();
    const answer = useAsyncAction();
    // Shown only if the member has no mark, as both take the same place on the tile.
    const dot = canAccept && <RedDot label={i18n.s('common:need_review')} style={styles.dot} />;
    return (
      <>
        <FaceTile
          userId={userId}
          mark={mark ? <MemberMark kind={mark} /> : dot}
          onPress={() => openMember(group, groupUser, answer)}
        >
          {tags ? <FaceNote text={tags} /> : null}
          {expiry && <FaceNote {...expiry} />}
          {status === Request && <FaceNote text={i18n.s('groups:requested')} color={Colors.BLUE} />}
          {status === Invited && <FaceNote text={i18n.s('meets:invited')} color={Colors.RED} />}
        </FaceTile>
        {canAccept && (
          <Button
            size="xs"
            type="blue-stroke"
            label={i18n.s('common:accept')}
            {...answer.button(() => admit(group, userId, Member))}
            style={styles.accept}
          />
        )}
      </>
    );
  },
);

const styles = StyleSheet.create({
  dot: { top: scale(3), right: scale(3) },
  accept: { marginTop: scale(4), paddingHorizontal: scale(2) },
});
