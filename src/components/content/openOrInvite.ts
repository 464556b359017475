import {
  ChannelType,
  ChannelUserRole,
  GroupUserStatus,
  MeetParticipantStatus,
  MeetParticipantType,
} from 'contract';
import i18n from '~/common/i18n';
import { generateUUID } from '~/common/utilities';
import { systemAlert } from '~/platform/system-alert';
import stores from '~/stores';
import type { Channel } from '~/stores/channels';
import type { Group } from '~/stores/groups';
import type { Meet } from '~/stores/meets';
import type { Player } from '~/stores/players';

interface Invitation {
  i18nKey: string;
  send: (player: Player) => Promise<void>;
}

/** Opens the player's profile. If they can be invited to the current context, offers both actions. */
export function openOrInvite(player: Player, channel?: Channel): void {
  const { services, states } = stores;
  if (states.user.blockedByUserIds.includes(player.userId)) {
    systemAlert(i18n.s('common:blocked_you'));
    return;
  }
  const open = () => void services.navigation.post(`/overlays/players/${player.userId}`);
  const invitation = channel && invitationTo(channel);
  if (!invitation) {
    open();
    return;
  }
  services.app.ui.showActionSheet({
    title: player.name,
    options: [
      {
        key: generateUUID(),
        text: i18n.s(invitation.i18nKey),
        action: () => void invitation.send(player),
      },
      { key: generateUUID(), text: i18n.s('common:view_profile'), action: open },
    ],
  });
}

function invitationTo(channel: Channel): Invitation | undefined {
  const { groups, meets } = stores.states;
  const { referenceId, type, user } = channel;
  if (type === ChannelType.None && user?.role === ChannelUserRole.Admin)
    return { i18nKey: 'channels:invite_to_chat', send: (player) => inviteToChat(channel, player) };
  const meet = type === ChannelType.Meet ? meets.getByMeetId(referenceId) : undefined;
  if (meet?.userParticipant?.isHost)
    return { i18nKey: 'meets:invite_to_meet', send: (player) => inviteToMeet(meet, player) };
  const club = type === ChannelType.Group ? groups.getByGroupId(Number(referenceId)) : undefined;
  if (club?.isUserGated)
    return { i18nKey: 'groups:invite_to_group', send: (player) => inviteToClub(club, player) };
  return undefined;
}

async function inviteToChat(channel: Channel, { userId }: Player): Promise<void> {
  const { app, channels } = stores.services;
  await channels.user.loadChannelUsers(channel.id);
  // Without the member list, the invitation could overwrite an existing chat admin's role.
  if (!channel.users.length) {
    app.ui.indicateError();
    return;
  }
  if (channel.users.some((member) => member.userId === userId)) {
    systemAlert(i18n.s('channels:already_in_chat'));
    return;
  }
  await channels.user.addChannelUser(channel.id, userId, ChannelUserRole.Regular);
}

async function inviteToMeet(meet: Meet, player: Player): Promise<void> {
  const { Declined, Invited } = MeetParticipantStatus;
  const isIn = meet.participants.some(
    ({ referenceId, referenceType, status }) =>
      referenceType === MeetParticipantType.User && referenceId === player.userId && status !== Declined,
  );
  if (isIn) {
    systemAlert(i18n.s('meets:already_existing'));
    return;
  }
  const response = await stores.services.meets.participant.addParticipant({
    meetId: meet.id,
    refType: MeetParticipantType.User,
    refId: player.userId,
    status: Invited,
  });
  if (response.isSuccess) sayInvited(player);
}

async function inviteToClub({ id }: Group, player: Player): Promise<void> {
  const { groupUser } = stores.services.groups;
  const membership = await groupUser.getGroupUser(id, player.userId);
  if (membership.model) {
    systemAlert(i18n.s('groups:already_existing'));
    return;
  }
  // Only a 404 means that the player is not a member.
  if (membership.status !== 404) {
    stores.services.app.ui.indicateError();
    return;
  }
  const response = await groupUser.changeGroupUserStatus(id, player.userId, GroupUserStatus.Invited);
  if (response.isSuccess) sayInvited(player);
}

function sayInvited({ name }: Player): void {
  stores.services.app.ui.indicate(i18n.s('common:user_invited', { name }));
}
