import { GroupUserStatus } from 'contract';
import { observable } from 'mobx';
import { StyleSheet } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { BaseComponent } from '~/components/base';
import { Button, Image, Images } from '~/components/ui';
import type { Group } from '~/stores/groups';

/** Follows or unfollows an external club. */
export class FollowButton extends BaseComponent<{ club: Group }> {
  @observable accessor isWorking = false;

  private get members() {
    return this.stores.services.groups.groupUser;
  }

  private async change(act: (clubId: number, userId: number) => Promise<unknown>): Promise<void> {
    const { userId } = this.stores.states.user;
    if (userId === null || this.isWorking) return;
    this.isWorking = true;
    await act(this.props.club.id, userId);
    this.isWorking = false;
  }

  private readonly onFollowClub = () =>
    this.change((clubId, userId) =>
      this.members.changeGroupUserStatus(clubId, userId, GroupUserStatus.Member),
    );

  private readonly onUnfollowClub = () =>
    this.change((clubId, userId) => this.members.deleteGroupUser(clubId, userId));

  private readonly onOpenUnfollowClubOptions = () =>
    this.stores.services.app.ui.showActionSheet({
      title: this.props.club.name,
      options: [
        {
          key: 'unfollow-club',
          text: i18n.s('MeetListingComponent:unfollow_club'),
          textColor: Colors.RED,
          action: () => void this.onUnfollowClub(),
        },
      ],
    });

  override template({ club }: { club: Group }) {
    if (!club.isExternal) return null;
    if (this.isWorking) return <Image source={Images.loaderBlue()} loadingDisabled style={styles.loader} />;
    return club.isUserInGroup ? (
      <Button
        size="xs"
        type="blue-stroke"
        label={i18n.s('groups:following')}
        onPress={this.onOpenUnfollowClubOptions}
        style={styles.following}
        textStyle={styles.gray}
      />
    ) : (
      <Button
        size="xs"
        type="blue-stroke"
        label={i18n.s('MeetListingComponent:follow_club')}
        onPress={() => void this.onFollowClub()}
      />
    );
  }
}

const styles = StyleSheet.create({
  loader: { width: scale(24), height: scale(24) },
  following: { borderColor: Colors.GRAY },
  gray: { color: Colors.DARKGRAY },
});
