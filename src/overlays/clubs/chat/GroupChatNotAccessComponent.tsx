/*
 * Picks the text of the locked chat from the user's status in the club, so that an invited or
 * waiting user reads something other than a visitor does.
 */
import { GroupUserStatus } from 'contract';
import { observer } from 'mobx-react-lite';
import i18n from '~/common/i18n';
import stores from '~/stores';
import { LockedChat } from '~/components/chat/LockedChat';

function titleFor(status: GroupUserStatus | null | undefined): string {
  if (status === GroupUserStatus.Invited) return i18n.s('GroupChatNotAccessComponent:invited_title');
  if (status === GroupUserStatus.Request) return i18n.s('GroupChatNotAccessComponent:requested_title');
  // Also covers a missing status, as when the group is not in the store.
  return i18n.s('GroupChatNotAccessComponent:visitor_title');
}

/** Replaces a club's chat for non-members. */
export const GroupChatNotAccessComponent = observer(({ groupId }: { groupId: number | string }) => {
  const status = stores.states.groups.getByGroupId(Number(groupId))?.userStatus;
  return <LockedChat text={titleFor(status)} />;
});
