/*
 * Shows a club admin a bottom sheet about one member, with a header above two tabs for basic info
 * and activity. The group comes from ClubSheet, and the membership is looked up in it by the user
 * id from the route. The header's menu leads to a removal, or to leaving the club when admins open
 * their own entry. Both end in shared club actions, after which isGone reflects that the
 * membership no longer exists.
 */
import { FULL_SCOPE } from 'contract';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { AGE_GROUPS, GENDERS } from '~/components/players/choices';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { PageTabs, TabPanes, TabStrip } from '~/components/tabs';
import { BaseStyles, Colors, IconButton, scale, SvgIcon, Text } from '~/components/ui';
import { BottomSheetUI } from '~/components/ui/sheets';
import type { GroupUser } from '~/stores/groups';
import { confirmLeaving, removeMembership } from '../clubActions';
import { ClubSheet } from '~/components/clubs/ClubSheet';
import { memberName } from '../members/memberOrder';
import { MemberMark } from '../shared/FaceTile';
import { GroupUserActivity } from './GroupUserActivity';
import { GroupUserOverlayBasicInfo, isOnlyAdmin, type MemberProps } from './GroupUserOverlayBasicInfo';

const SNAP_POINTS = ['85%'];
/**
 * The keys must match those given to PageTabs below, as the tab titles are looked up here.
 */
const TITLES = {
  'basic-info': 'GroupUserProfileOverlay:basic_info',
  activity: 'GroupUserProfileOverlay:activity',
};

/** An admin's sheet about one member. */
export default class GroupUserOverlay extends ClubSheet<{ userId: string }> {
  /**
   * The route carries the id as a string, while memberships and services are addressed by number.
   */
  private readonly userId = Number(this.route.data.userId);
  private readonly tabs = new PageTabs(this, {
    keys: () => ['basic-info', 'activity'] as const,
    title: (key) => i18n.s(TITLES[key]),
  });

  /**
   * Looked up on each read and not stored, so the sheet follows the group when the member changes
   * or disappears.
   */
  private get groupUser(): GroupUser | undefined {
    return this.group?.getMembership(this.userId);
  }

  /** Also after the member was removed, and after the user has handed over the admin role. */
  protected override get isGone(): boolean {
    // A missing group also counts, since the lookup above then yields undefined.
    return !this.groupUser || !this.group?.user?.isAdmin;
  }

  override async init() {
    // Requests the player's full profile without waiting for it, so the sheet can open first. The
    // header therefore has to cope with absent user details.
    void this.stores.services.players.getPlayersByUserId(this.userId, FULL_SCOPE);
    await super.init();
  }

  private offerRemoval({ group, groupUser }: MemberProps): void {
    const { ui } = this.stores.services.app;
    // Compares objects, not ids, so it relies on getMembership returning the very object that
    // group.user holds.
    const isSelf = groupUser === group.user;
    const username = memberName(groupUser);
    // Only the removal of somebody else is confirmed here; confirmLeaving handles the user's own
    // case.
    const confirmRemoval = () =>
      ui.confirm({
        title: i18n.s('GroupRolesActionSheetComponent:alert_remove_user', { username }),
        body: i18n.s('groups:leave_group.text'),
        yes: i18n.s('common:remove'),
        onConfirm: () => removeMembership(group, this.userId),
      });
    const action = isSelf ? () => confirmLeaving(group) : confirmRemoval;
    const text = i18n.s(
      isSelf
        ? 'GroupUserProfileOverlay:ManageMemberSheet:first_option_for_user'
        : 'GroupUserProfileOverlay:ManageMemberSheet:first_option_for_other',
    );
    // The action sheet has a single red option. Choosing it removes nobody yet, as it first leads
    // to a confirmation.
    ui.showActionSheet({ title: username, options: [{ text, textColor: Colors.RED, action }] });
  }

  override template() {
    const { group, groupUser } = this;
    // The membership can vanish while the sheet is still mounted, for instance right after a
    // removal. Everything below may then rely on both objects being present.
    if (!group || !groupUser) return null;
    const member = { group, groupUser };
    return (
      <BottomSheetUI snapPoints={SNAP_POINTS} bare hasHandle onClose={this.close}>
        {this.renderHeader(member)}
        <View style={BaseStyles.borderB}>
          <TabStrip tabs={this.tabs} />
        </View>
        <TabPanes tabs={this.tabs}>
          {(key) =>
            key === 'activity' ? <GroupUserActivity {...member} /> : <GroupUserOverlayBasicInfo {...member} />
          }
        </TabPanes>
      </BottomSheetUI>
    );
  }

  /**
   * Gender and age group are optional, and a value unknown to the lists is treated like a missing
   * one. The flatMap drops the gaps, so with only one fact known its label stands alone, without a
   * separator. The menu is hidden for the only admin, so the club cannot lose its last one from
   * here.
   */
  private renderHeader(member: MemberProps) {
    const { user, isMute } = member.groupUser;
    const gender = GENDERS.find(({ value }) => value === user?.gender);
    const ageGroup = AGE_GROUPS.find(({ value }) => value === user?.ageGroup);
    return (
      <View style={styles.header}>
        <View>
          <PlayerAvatar userId={this.userId} size={44} />
          {isMute && <MemberMark kind="mute" />}
        </View>
        <View style={BaseStyles.flex1}>
          <Text type="section" role="heading">
            {user?.name}
          </Text>
          <View style={styles.facts}>
            <SvgIcon name={gender?.icon} size={12} color={Colors.DARKGRAY} />
            <Text type="note">
              {[gender, ageGroup].flatMap((fact) => (fact ? [i18n.s(fact.label)] : [])).join(' · ')}
            </Text>
          </View>
        </View>
        {!isOnlyAdmin(member) && (
          <IconButton
            icon="ico-more"
            label={i18n.s('common:more')}
            onPress={() => this.offerRemoval(member)}
          />
        )}
      </View>
    );
  }
}

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(12),
    paddingLeft: scale(16),
    paddingRight: scale(8),
    paddingTop: scale(4),
    paddingBottom: scale(8),
  },
  facts: { flexDirection: 'row', alignItems: 'center', gap: scale(4) },
});
