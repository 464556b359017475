/*
 * Gathers what the club screens share: shortcuts to other overlays, lookups, permission checks and
 * the calls that change a membership. The functions keep no state; they read the global stores at
 * the moment of the call, so a check made inside an observer follows later changes.
 */
import { ChannelType, ContentType, type GroupUserStatus, UserPermissions } from 'contract';
import i18n from '~/common/i18n';
import stores from '~/stores';
import type { Group, GroupUser } from '~/stores/groups';

export const shareClub = (id: number) => void stores.services.navigation.post(`/overlays/share/group/${id}`);

export const inviteToClub = (id: number) =>
  void stores.services.navigation.post(`/overlays/invite-friends/groups/${id}`);

export const writeClubPost = ({ contentChannel }: Group, contentType: ContentType) =>
  void stores.services.navigation.post('/overlays/content-editor', { channel: contentChannel, contentType });

/**
 * The id becomes a string because channels are looked up by a string reference.
 */
export const findClubChat = (id: number) =>
  stores.states.channels.findChannelByReference(ChannelType.Group, String(id));

export const clubAdmins = ({ users }: Group): GroupUser[] => users.filter(({ isAdmin }) => isAdmin);

/** Private meets, competitions and schedules are for the club's own people and for staff. */
export const seesPrivateActivities = (group: Group): boolean =>
  group.isUserInGroup || stores.states.user.hasPrivilegedAccess;

/** Not in external clubs, where a membership gives no rights. */
export const mayAssumeAdmin = (group: Group): boolean =>
  !group.isUserAdmin &&
  !group.isExternal &&
  stores.states.user.permissions.includes(UserPermissions.AssumeAdmin);

export async function assumeClubAdmin(groupId: number): Promise<void> {
  const { admin, app } = stores.services;
  app.ui.toggleLoader(true);
  // The loader is global, so it has to go away on failure too. finally does that and still passes
  // the rejection on to the caller.
  await admin.assumeAdmin({ groupId }).finally(() => app.ui.toggleLoader(false));
}

/** Ends a membership or a request. Leaving a private club revokes access and closes its pages. */
export async function removeMembership(
  { id }: Group,
  userId = stores.states.user.userId!,
  status?: GroupUserStatus,
): Promise<void> {
  const { groups } = stores.services;
  const { isSuccess } = await groups.groupUser.deleteGroupUser(id, userId, status);
  // A club that has vanished from the store after a successful deletion is the sign of lost
  // access. The lookup must therefore come after the await; a club that is still there keeps its
  // pages open.
  if (isSuccess && !stores.states.groups.getByGroupId(id)) await groups.unloadGroup(id);
}

export const confirmLeaving = (group: Group): void =>
  stores.services.app.ui.confirm({
    title: i18n.s('groups:title_leave_group'),
    body: i18n.s('groups:leave_group.text'),
    no: i18n.s('common:maybe_not'),
    yes: i18n.s('groups:leave_button'),
    // Leaves the other arguments to their defaults, so the user is the one signed in when the
    // dialog is confirmed.
    onConfirm: () => removeMembership(group),
  });
