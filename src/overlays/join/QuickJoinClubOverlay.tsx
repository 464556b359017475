/*
 * Shows a small card that lets the user join a club with one press, without any questions.
 * ClubSheet supplies the group and the closing; the join action changes the membership, announces
 * the result, adds the club's community to the user and closes the card, in that order.
 */
import { GroupUserStatus } from 'contract';
import { StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { ClubSheet } from '~/components/clubs/ClubSheet';
import { GroupAvatar } from '~/components/clubs/GroupAvatar';
import { AsyncAction } from '~/components/forms';
import { OverlaySheet } from '~/components/pages/OverlaySheet';
import { Button, Card, Colors, scale, Text } from '~/components/ui';
import type { Group } from '~/stores/groups';
import { ComponentState } from '~/stores/navigation';

/** Offers the club of a meet to somebody who has just joined that meet. */
export default class QuickJoinClubOverlay extends ClubSheet {
  private readonly join = new AsyncAction(async (group: Group) => {
    const { services, states } = this.stores;
    // An invitation can be accepted outright, so it leads to membership; otherwise a request is
    // sent.
    const wanted =
      group.userStatus === GroupUserStatus.Invited ? GroupUserStatus.Member : GroupUserStatus.Request;
    const { isSuccess } = await services.groups.groupUser.changeGroupUserStatus(
      group.id,
      states.user.userId!,
      wanted,
    );
    // After a failure the card stays open, and the button remains for another attempt.
    if (!isSuccess) return;
    const text = group.isUserInGroup ? 'common:joined.name' : 'common:requested_to_join.name';
    services.app.ui.indicate(i18n.s(text, { name: group.name }));
    // This runs for a mere request too, not just for a membership, and the card waits for it
    // before closing.
    await services.user.addCommunity(group.communityId, { silent: true });
    await this.close();
  });

  /**
   * The button also stays while the action is busy. The user may count as a member before the
   * community is added and the card has closed, and the button would otherwise vanish halfway
   * through.
   */
  override template() {
    const { group } = this;
    if (!group) return null;
    return (
      <OverlaySheet
        at="middle"
        isLeaving={this.componentState === ComponentState.TransitionOut}
        onClose={this.close}
      >
        <Card style={styles.card}>
          <GroupAvatar imageUrl={group.imageUrl} sportId={group.sportId} size="lg" style={styles.avatar} />
          <Text type="section" align="center" role="heading">
            {group.name}
          </Text>
          <Text type="body" align="center">
            {i18n.s('groups:join_club.post_activity.prompt')}
          </Text>
          {(!group.isUserInGroup || this.join.isBusy) && (
            <Button
              size="sm"
              label={i18n.s(group.enableAutoApproval ? 'groups:join_club' : 'common:request_join')}
              {...this.join.button(group)}
            />
          )}
        </Card>
      </OverlaySheet>
    );
  }
}

const styles = StyleSheet.create({
  card: { gap: scale(12), marginHorizontal: scale(24), padding: scale(20), paddingTop: 0 },
  avatar: { alignSelf: 'center', marginTop: -scale(32), boxShadow: `0 0 0 ${scale(3)}px ${Colors.WHITE}` },
});
