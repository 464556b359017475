/*
 * Shows the switches of the club's menu. They keep no state of their own: each draws a value from
 * the stores and hands a change to a service without waiting for it, and the observer draws them
 * again when an observable they read changes.
 */
import { ChannelUserNotifications, GroupVisibility } from 'contract';
import { observer } from 'mobx-react-lite';
import i18n from '~/common/i18n';
import { SwitchRow } from '~/components/forms';
import stores from '~/stores';
import type { Group } from '~/stores/groups';
import { findClubChat } from '../clubActions';

export const ClubMenuSwitches = observer(({ group }: { group: Group }) => {
  const { channels, groups } = stores.services;
  const { id, user } = group;
  const chat = findClubChat(id);
  // Only All shows as on. Turning the switch writes All or None, so a different setting is
  // replaced by the first change.
  const { All, None } = ChannelUserNotifications;
  // Pinning and inactivity belong to the user's place in the club, so without one no switch is
  // shown.
  if (!user) return null;
  return (
    <>
      {user.isAdmin && group.isUserAdmin && group.visibility === GroupVisibility.Public && (
        <SwitchRow
          icon="ico-check-list"
          title={i18n.s('groups:auto_approve_requests')}
          value={group.enableAutoApproval}
          onChange={(isOn) => void groups.updateAutoApproval(id, isOn)}
        />
      )}
      {group.enableChat && chat?.user && (
        <SwitchRow
          icon="ico-speaker-2"
          title={i18n.s('channels:chat_notifications')}
          value={chat.user.notifications === All}
          onChange={(isOn) => void channels.user.updateChannelUserNotifications(chat.id, isOn ? All : None)}
        />
      )}
      <SwitchRow
        icon="ico-thumbtack"
        title={i18n.s('groups:pin_club')}
        value={user.isPinned}
        onChange={() => void groups.groupUser.onTogglePin(id, user.userId)}
      />
      <SwitchRow
        icon="ico-pause"
        title={i18n.s('groups:set_inactive')}
        note={i18n.s('groups:set_inactive.description')}
        value={!user.isActive}
        onChange={() => void groups.groupUser.onToggleActive(id, user.userId)}
      />
    </>
  );
});
