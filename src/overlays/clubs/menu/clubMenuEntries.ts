/*
 * Decides which actions the club's menu offers, from the group's flags, its admins and the user's
 * sports. Nothing runs here: each entry carries a closure for the menu to call. An entry whose
 * condition fails is false in its list and is dropped by present, so the order in the code is the
 * order on the screen.
 */
import { ContentType } from 'contract';
import { Colors, type IconName } from '~/components/ui';
import stores from '~/stores';
import type { Group } from '~/stores/groups';
import { clubAdmins, confirmLeaving, inviteToClub, shareClub, writeClubPost } from '../clubActions';

export interface ClubMenuEntry {
  /**
   * An i18n key. The menu also uses it as the React key, so it must be unique within its list.
   */
  label: string;
  icon: IconName;
  color?: string;
  /** Runs once the menu has closed. */
  action: () => void;
}

const MOST_PRIMARY = 3;
const post = (uri: string) => void stores.services.navigation.post(uri);
const present = (entries: (ClubMenuEntry | false)[]) => entries.filter((entry) => entry !== false);

/**
 * The tiles at the top of the club's menu and the links at its bottom. Sharing is always in one of the two.
 */
export function clubMenuEntries(group: Group): { primary: ClubMenuEntry[]; secondary: ClubMenuEntry[] } {
  const { id, enableForum, isUserAdmin, isUserInGroup } = group;
  const share: ClubMenuEntry = { label: 'common:share', icon: 'ico-share', action: () => shareClub(id) };
  const create = () =>
    post(
      stores.states.user.sportIds.length
        ? `/overlays/clubs/${id}/create-activity`
        : '/overlays/manage-sports/club',
    );
  // The two forum entries exclude each other through isUserAdmin, so at most three of the four
  // apply.
  const primary = present([
    // Nobody is invited to an external club.
    group.isUserGated &&
      !group.isExternal && {
        label: 'common:inviteFriendBtn',
        icon: 'ico-people',
        action: () => inviteToClub(id),
      },
    group.canUserCreateMeet && {
      label: 'groups:createActivity',
      icon: 'ico-calendar',
      action: create,
    },
    enableForum &&
      isUserAdmin && {
        label: 'Forum:post_announcement',
        icon: 'ico-speaker',
        action: () => writeClubPost(group, ContentType.Announcement),
      },
    enableForum &&
      !isUserAdmin &&
      group.mayPost && {
        label: 'Forum:post_question',
        icon: 'ico-speaker',
        action: () => writeClubPost(group, ContentType.Question),
      },
  ]);
  // An admin who may invite, create and announce has three tiles, so Share moves to the links. A
  // member who may only ask a question has one, and Share becomes the second.
  const isPrimaryFull = primary.length >= MOST_PRIMARY;
  // A sole admin can't leave, as 1 > 1 is false.
  const mayLeave = isUserInGroup && (!isUserAdmin || clubAdmins(group).length > 1);
  return {
    primary: isPrimaryFull ? primary : [...primary, share],
    secondary: present([
      isPrimaryFull && share,
      isUserAdmin && {
        label: 'GroupInsightsOverlay:reports',
        icon: 'ico-chart',
        action: () => post(`/overlays/clubs/${id}/detail/reports`),
      },
      isUserAdmin && {
        label: 'settings:settings',
        icon: 'ico-settings',
        action: () => post(`/overlays/clubs/${id}/settings`),
      },
      mayLeave && {
        label: 'groups:leaveGroup',
        icon: 'ico-leave',
        color: Colors.RED,
        action: () => confirmLeaving(group),
      },
    ]),
  };
}
