/*
 * Renders the floating footer with the user's next step in a club and carries that step out.
 * clubFooterView picks the view from the club's state, renderButtons turns it into buttons, and
 * the membership buttons go through run, which admits one request at a time. While a request runs,
 * pending fixes the view and marks the busy button; afterwards the view follows the club again.
 * Sharing and inviting bypass run, so they have no busy state.
 */
import { GroupUserStatus, GroupVisibility } from 'contract';
import { LinearGradient } from 'expo-linear-gradient';
import { observableRef } from 'mobx';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { safeBottomSpace } from '~/common/scaling';
import { BaseComponent } from '~/components/base';
import { BottomArea, BaseStyles, Button, Colors, scale, Text, verticalScale } from '~/components/ui';
import type { Group } from '~/stores/groups';
import { inviteToClub, removeMembership, shareClub } from '../clubActions';
import { type ClubFooterView, clubFooterView } from './clubFooterView';

interface Props {
  group: Group;
  place: 'home' | 'members';
}

const FADE = ['rgba(255,255,255,0)', 'rgba(255,255,255,0.9)', Colors.WHITE] as const;
/**
 * Pairs with FADE by position: 90% white a quarter of the way down, solid white from the middle,
 * so the buttons sit on a solid ground while the page fades out above them.
 */
const FADE_STOPS = [0, 0.25, 0.5] as const;

/** The user's next step with the club, floating at the bottom of the page. */
export class ClubUserFooter extends BaseComponent<Props> {
  /** The footer keeps its buttons while a request runs, although a live update may change the status before it ends. */
  @observableRef private accessor pending: { view: ClubFooterView; label: string } | null = null;

  private get members() {
    return this.stores.services.groups.groupUser;
  }

  /**
   * pending is set before the task starts, so a second tap, on this or another button, returns at
   * once. It is cleared on success and on failure alike, and a failure still rejects the returned
   * promise.
   */
  private async run(view: ClubFooterView, label: string, task: () => Promise<unknown>): Promise<void> {
    if (this.pending) return;
    this.pending = { view, label };
    await task().finally(() => (this.pending = null));
  }

  private indicate(key: string): void {
    this.stores.services.app.ui.indicate(i18n.s(key, { club_name: this.props.group.name }));
  }

  /**
   * The welcome text is chosen before the request, because joining changes the status that tells
   * an invited user from others. The callback reads isUserInGroup afterwards: if the user is still
   * outside, the club has to approve first, and the message says so.
   */
  private readonly join = () => {
    const { group } = this.props;
    const welcome = group.userStatus === GroupUserStatus.Invited ? 'groups:joined' : 'groups:you_are_member';
    return this.stores.services.groups.join({ id: group.id }, {}, () =>
      this.indicate(group.isUserInGroup ? welcome : 'groups:request_awaiting_approval'),
    );
  };

  /**
   * Following is stored as an ordinary membership: the user sets their own status to Member. It
   * needs a signed-in user, as userId is asserted to be non-null.
   */
  private readonly follow = async () => {
    const { userId } = this.stores.states.user;
    const { isSuccess } = await this.members.changeGroupUserStatus(
      this.props.group.id,
      userId!,
      GroupUserStatus.Member,
    );
    if (isSuccess) this.indicate('groups:following.long');
  };

  /**
   * Id and visibility are read before the request, so the later check does not depend on what the
   * update does to the group. A private club is unloaded only after a successful decline; a public
   * one stays.
   */
  private readonly decline = async () => {
    const { id, visibility } = this.props.group;
    const { isSuccess } = await this.members.changeGroupUserStatus(
      id,
      this.stores.states.user.userId!,
      GroupUserStatus.Denied,
    );
    if (isSuccess && visibility === GroupVisibility.Private)
      await this.stores.services.groups.unloadGroup(id);
  };

  private readonly leave = () => removeMembership(this.props.group);

  private readonly cancelRequest = () =>
    removeMembership(this.props.group, undefined, GroupUserStatus.Request);

  /**
   * Pressing the requested button opens this sheet, and the request is withdrawn only from its
   * option.
   */
  private readonly offerToCancel = () =>
    this.stores.services.app.ui.showActionSheet({
      title: this.props.group.name,
      options: [
        {
          text: i18n.s('common:cancel_request'),
          textColor: Colors.RED,
          // The label must equal that of the requested button, since the busy state is matched by
          // label.
          action: () => void this.run('requested', 'common:requested_to_join', this.cancelRequest),
        },
      ],
    });

  override template({ group, place }: Props) {
    // An invited user accepts on the home, and a live update makes them a member before the
    // request ends: clubFooterView now returns null, but pending still holds 'invited', so the
    // buttons stay until the request is done.
    const view = this.pending?.view ?? clubFooterView(group, place);
    if (!view) return null;
    return (
      <BottomArea style={styles.place}>
        <LinearGradient colors={FADE} locations={FADE_STOPS} style={styles.footer}>
          {view === 'invited' && (
            <Text size={14} weight={700} align="center">
              {i18n.s('groups:invited_to_group')}
            </Text>
          )}
          <View style={styles.row}>{this.renderButtons(view)}</View>
        </LinearGradient>
      </BottomArea>
    );
  }

  private renderButtons(view: ClubFooterView) {
    const { id } = this.props.group;
    // The label key doubles as the button's identity, so two buttons in one view need different
    // labels. In the invited view this marks just the pressed one as busy.
    const button = (label: string, task: () => Promise<unknown>) => ({
      label: i18n.s(label),
      isBusy: this.pending?.label === label,
      onPress: () => this.run(view, label, task),
      fullWidth: false,
      style: BaseStyles.flex1,
    });
    switch (view) {
      case 'follow':
        return <Button {...button('groups:follow_club', this.follow)} />;
      case 'unfollow':
        return <Button type="pale-red-bg" {...button('groups:unfollow_club', this.leave)} />;
      // onPress has to follow the spread, as it replaces the handler from button(). The leave task
      // passed here is therefore not run by a press.
      case 'requested':
        return (
          <Button
            type="blue-stroke"
            {...button('common:requested_to_join', this.leave)}
            onPress={this.offerToCancel}
          />
        );
      case 'invited':
        return (
          <>
            <Button type="red-stroke" {...button('common:decline', this.decline)} />
            <Button {...button('common:accept', this.join)} />
          </>
        );
      case 'join':
      case 'ask':
        return (
          <Button {...button(view === 'join' ? 'groups:join_club' : 'common:request_join', this.join)} />
        );
      // Covers 'share' and 'shareAndInvite'. Alone, the share button is solid blue; beside the
      // invite button it steps back to an outline.
      default:
        return (
          <>
            <Button
              size="sm"
              type={view === 'share' ? 'blue' : 'blue-stroke'}
              iconLeft="ico-share"
              label={i18n.s('common:share')}
              onPress={() => shareClub(id)}
              style={BaseStyles.flex1}
            />
            {view === 'shareAndInvite' && (
              <Button
                size="sm"
                label={i18n.s('common:inviteFriendBtn')}
                onPress={() => inviteToClub(id)}
                style={BaseStyles.flex1}
              />
            )}
          </>
        );
    }
  }
}

/**
 * box-none lets touches on the see-through parts reach the page below, while the buttons still
 * receive theirs.
 */
const styles = StyleSheet.create({
  place: { position: 'absolute', left: 0, right: 0, bottom: 0, pointerEvents: 'box-none' },
  footer: {
    gap: scale(10),
    paddingTop: scale(28),
    paddingHorizontal: scale(16),
    paddingBottom: safeBottomSpace + verticalScale(4),
    pointerEvents: 'box-none',
  },
  row: { flexDirection: 'row', gap: scale(8) },
});
