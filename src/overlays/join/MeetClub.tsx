/*
 * Shows the club behind a meet, with a button that asks to join it or takes the request back. The
 * club's userStatus decides which of the two a press does, and the grouping flag covers both, so
 * that they cannot overlap. The member changes go through the groups service, and the row then
 * follows the status of the club object it was given.
 */
import { GroupUserStatus, GroupVisibility } from 'contract';
import { observable } from 'mobx';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { BaseComponent } from '~/components/base';
import { GroupAvatar } from '~/components/clubs/GroupAvatar';
import { Button, Text, Touchable } from '~/components/ui';
import type { Group } from '~/stores/groups';

const { Invited, Member, Request } = GroupUserStatus;

/** The meet's hosting club. Non-members can join it here too. */
export class MeetClub extends BaseComponent<{ club: Group }> {
  @observable accessor grouping = false;

  private readonly onSeeGroup = () =>
    this.stores.services.navigation.post(`/overlays/clubs/${this.props.club.id}`);

  private readonly onToggleJoinClub = async () => {
    // Join and withdraw share one button, so a second press during a request could otherwise undo
    // or repeat the first.
    if (this.grouping) return;
    this.grouping = true;
    await (this.props.club.userStatus === Request ? this.withdraw() : this.join());
    this.grouping = false;
  };

  private withdraw() {
    return this.members.deleteGroupUser(this.props.club.id, this.stores.states.user.userId!);
  }

  /** The club may approve the request automatically. */
  private async join(): Promise<void> {
    const { club } = this.props;
    // An invited user accepts and becomes a member directly; with any other status the user can
    // just file a request.
    const wanted = club.userStatus === Invited ? Member : Request;
    const { userId } = this.stores.states.user;
    const response = await this.members.changeGroupUserStatus(club.id, userId!, wanted);
    if (!response.isSuccess) return;
    // This is read after the response and not before, because the outcome decides the message: a
    // member is told of having joined, others that their request was sent.
    const text = club.isUserInGroup ? 'common:joined.name' : 'common:requested_to_join.name';
    const { ui } = this.stores.services.app;
    ui.indicate(i18n.s(text, { name: club.name }), undefined, undefined, undefined, 'top');
  }

  private get members() {
    return this.stores.services.groups.groupUser;
  }

  override template({ club }: { club: Group }) {
    const { imageUrl, isUserInGroup, name, sportId, userStatus, visibility } = club;
    // A pending request keeps the button, since pressing it again withdraws the request. The
    // button is left out for members and for clubs that are not public, even if the user has an
    // invitation.
    const hasAsked = userStatus === Request;
    return (
      <View style={styles.row}>
        <Touchable aria-label={name} onPress={this.onSeeGroup}>
          <GroupAvatar imageUrl={imageUrl} sportId={sportId} />
        </Touchable>
        <View style={styles.words}>
          <Text type="groupLabel" size={10.5}>
            {i18n.s('common:meet_by')}
          </Text>
          <Text type="item" role="heading">
            {name}
          </Text>
        </View>
        {!isUserInGroup && visibility === GroupVisibility.Public && (
          <Button
            size="xs"
            type="blue-stroke"
            isBusy={this.grouping}
            label={i18n.s(hasAsked ? 'groups:requested' : 'groups:join_club')}
            onPress={this.onToggleJoinClub}
          />
        )}
      </View>
    );
  }
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(10),
    paddingVertical: verticalScale(16),
    paddingHorizontal: scale(16),
  },
  words: { flex: 1 },
});
