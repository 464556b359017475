import { ChannelType, ChannelUserRole, GroupUserStatus } from '../../contract/index.ts';
import {
  clubDeleted,
  clubSaved,
  isIn,
  membershipChanged,
  membershipOf,
  membersOf,
  type Club,
} from '../groups/index.ts';
import { closeChat, deleteChat, joinChat, saveChat, leaveChat } from './linkedChats.ts';

const chat = ({ id }: Club) => ({ type: ChannelType.Group, id });

const roleOf = (status: GroupUserStatus | undefined) =>
  status === GroupUserStatus.Admin ? ChannelUserRole.Admin : ChannelUserRole.Regular;

clubSaved.on((club, before) => {
  if (!club.enable_chat) return closeChat(chat(club));
  if (before?.enable_chat && before.name === club.name) return;
  const people = membersOf(club.id).map((user_id) => ({
    user_id,
    role: roleOf(membershipOf(club.id, user_id)?.status),
  }));
  saveChat(chat(club), club.name, people);
});

membershipChanged.on(({ club, userId, before, now }) => {
  if (now != null && isIn({ status: now })) joinChat(chat(club), userId, roleOf(now));
  else if (before != null && isIn({ status: before })) leaveChat(chat(club), userId);
  const support = { type: ChannelType.GroupBDSupport, id: club.id };
  if (now === GroupUserStatus.Admin) joinChat(support, userId, ChannelUserRole.Admin);
  else if (before === GroupUserStatus.Admin) leaveChat(support, userId);
});

clubDeleted.on((club) => {
  deleteChat(chat(club));
  deleteChat({ type: ChannelType.GroupBDSupport, id: club.id });
});
