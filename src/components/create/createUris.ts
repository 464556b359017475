/*
 * Chooses the page on which creating a meet or a competition starts, from the user and groups in
 * the stores. The state is read at each call, so ask when navigating rather than keeping the
 * result.
 */
import { GroupCreateMeetPermission, GroupUserStatus } from 'contract';
import stores from '~/stores';
import type { Group } from '~/stores/groups';

/**
 * Admins may whatever the permission says, members only with AdminMember.
 */
const mayCreateMeets = ({ createMeetPermission, userStatus }: Group) =>
  userStatus === GroupUserStatus.Admin ||
  (userStatus === GroupUserStatus.Member && createMeetPermission === GroupCreateMeetPermission.AdminMember);

/** The first page of creating a meet, which depends on the user's sports and clubs. */
export function createMeetUri(): string {
  const { groups, user } = stores.states;
  // Comes before the clubs: even a club's admin must first have a sport.
  if (!user.sportIds.length) return '/overlays/manage-sports/create-meet';
  return groups.groups.some(mayCreateMeets)
    ? '/overlays/create-meet/select-club'
    : '/overlays/create-meet/by-privacy';
}

export const createCompetitionUri = (): string =>
  stores.states.user.competitiveSports.length
    ? '/overlays/competitions/create-competition'
    : '/overlays/manage-sports/create-competition';
