/*
 * Shows and edits a member's standing in a club: levels, role, mute switch and tags, with the
 * joining month at the bottom. Values are read from the observed group and membership, and changes
 * go out through the group services, so the controls follow the store and hold no copies. Role
 * changes pass through one async action that also blocks the button while it runs. Tag chips
 * either add a tag or offer to change the one already held.
 */
import { GroupUserStatus } from 'contract';
import { observer } from 'mobx-react-lite';
import { ScrollView, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { safeBottomSpace } from '~/common/scaling';
import { formatDateFromUnix } from '~/common/time';
import { capitalize } from '~/common/utilities';
import { FormRow, SwitchRow, useAsyncAction } from '~/components/forms';
import { giveUpRole } from '~/components/players/giveUpRole';
import { BaseStyles, ChoicePill, Colors, LinkButton, scale, SectionTitle, Text } from '~/components/ui';
import stores from '~/stores';
import type { Group, GroupTag, GroupUser } from '~/stores/groups';
import { clubAdmins } from '../clubActions';
import { expiryDate, tagHolder, tagMember } from '../tags/tagExpiry';
import { MemberLevels } from './MemberLevels';

export interface MemberProps {
  group: Group;
  groupUser: GroupUser;
}

const { Admin, Member } = GroupUserStatus;
/**
 * The role sheet lists its options in the order written here, admin first.
 */
const ROLES = {
  admin: { status: Admin, label: 'common:admin', icon: 'ico-admin' },
  member: { status: Member, label: 'common:member', icon: 'ico-people' },
} as const;

/** The only admin can neither step down nor leave. */
export const isOnlyAdmin = ({ group, groupUser }: MemberProps) =>
  groupUser.isAdmin && clubAdmins(group).length === 1;

/**
 * Meant for a tag the member already holds; adding a new one goes straight to tagMember.
 */
function offerTagChanges(tag: GroupTag, userId: number): void {
  const { app, groups } = stores.services;
  app.ui.showActionSheet({
    title: i18n.s('GroupUserProfileOverlay:manage_x_member_action_sheet_title'),
    options: [
      {
        text: i18n.s('GroupUserProfileOverlay:manage_x_member_action_sheet_exp_date'),
        icon: 'ico-manage-date',
        // The same call that first tags a member also serves to change the expiry date.
        action: () => tagMember(tag, userId),
      },
      {
        text: i18n.s('GroupUserProfileOverlay:manage_x_member_action_sheet_untag'),
        textColor: Colors.RED,
        icon: 'ico-remove-stroke',
        iconColor: Colors.RED,
        // The promise is dropped on purpose with void, because an action sheet option has nothing
        // to wait for.
        action: () => void groups.groupTag.deleteGroupTagUser(tag.groupId, tag.id, userId),
      },
    ],
  });
}

const TagChip = observer(({ tag, userId }: { tag: GroupTag; userId: number }) => {
  // Undefined when the member does not hold the tag. This one value decides whether the chip is
  // chosen, what it says and what a press does.
  const holder = tagHolder(tag, userId);
  // A tag held without an expiry date shows just its name; with one, the name is followed by a dot
  // and the date.
  const expiry =
    holder?.expiredAt && capitalize(i18n.s('common:exp_at_x', { x: expiryDate(holder.expiredAt) }));
  return (
    <ChoicePill
      isOneOfMany
      label={expiry ? `${tag.tag} · ${expiry}` : tag.tag}
      isChosen={Boolean(holder)}
      onPress={() => (holder ? offerTagChanges(tag, userId) : tagMember(tag, userId))}
    />
  );
});

/** A member's ratings, role, mute switch and tags. */
export const GroupUserOverlayBasicInfo = observer(({ group, groupUser }: MemberProps) => {
  const { userId, status, isMute, joinedAt } = groupUser;
  // Everyone who is not an admin is shown as a member, including a user whose request is still
  // pending.
  const role = groupUser.isAdmin ? ROLES.admin : ROLES.member;
  const members = stores.services.groups.groupUser;
  const change = useAsyncAction();
  // Only the step from admin down to member goes through giveUpRole, which receives the save as a
  // callback and so decides when it runs. Every other choice is saved at once.
  const choose = (chosen: GroupUserStatus) => {
    // Running inside the shared action sets isBusy, which disables the change button and prevents
    // a second role change meanwhile.
    const save = () => change.run(() => members.changeGroupUserStatus(group.id, userId, chosen));
    if (chosen === Member && groupUser.isAdmin) giveUpRole(userId, save);
    else void save();
  };
  // The selected option is found by identity. That works because role is itself one of the objects
  // in ROLES, not a copy.
  const offerRoles = () =>
    stores.services.app.ui.showActionSheet({
      title: i18n.s('GroupUserProfileOverlay:ManageRoleSheet:title'),
      options: Object.values(ROLES).map((option) => ({
        text: i18n.s(option.label),
        icon: option.icon,
        selected: option === role,
        action: () => choose(option.status),
      })),
    });
  // The sections have different conditions. The change button is missing for the only admin, and
  // the mute switch appears for plain members, so not for admins or pending requests. Tags are
  // hidden for a pending request and when the club has none. A joinedAt of 0 means there is no
  // date to show; formatted, it would read as 1970.
  return (
    <ScrollView contentContainerStyle={BaseStyles.flexGrow1}>
      <MemberLevels group={group} groupUser={groupUser} />
      <FormRow icon={role.icon} title={i18n.s(role.label)}>
        {!isOnlyAdmin({ group, groupUser }) && (
          <LinkButton label={i18n.s('common:change')} disabled={change.isBusy} onPress={offerRoles} />
        )}
      </FormRow>
      {status === Member && (
        <SwitchRow
          icon="ico-mute"
          title={i18n.s(isMute ? 'GroupUserProfileOverlay:muting' : 'GroupUserProfileOverlay:mute')}
          isAlert={isMute}
          value={isMute}
          onChange={(mute) => members.muteGroupUser(group.id, userId, mute)}
        />
      )}
      {status !== GroupUserStatus.Request && group.tags.length > 0 && (
        <>
          <SectionTitle title={i18n.s('MeetParticipantRolesActionSheet:tags')} />
          <View style={styles.tags}>
            {group.tags.map((tag) => (
              <TagChip key={tag.id} tag={tag} userId={userId} />
            ))}
          </View>
        </>
      )}
      {joinedAt > 0 && (
        <Text
          type="note"
          align="center"
          style={styles.joined}
        >{`${i18n.s('common:joined')} ${formatDateFromUnix(joinedAt, undefined, i18n.s('datetime:month_year_format'))}`}</Text>
      )}
    </ScrollView>
  );
});

/**
 * The automatic top margin pushes the joining line to the bottom. It needs the flexGrow1 content
 * style of the ScrollView, as otherwise short content would leave no free space to take up.
 */
const styles = StyleSheet.create({
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: scale(8), paddingHorizontal: scale(16) },
  joined: { marginTop: 'auto', paddingTop: scale(24), paddingBottom: safeBottomSpace + scale(12) },
});
