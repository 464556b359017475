import { ChannelType } from 'contract';
import { observer } from 'mobx-react-lite';
import i18n from '~/common/i18n';
import { Notice } from '~/components/ui';
import stores from '~/stores';
import type { Channel } from '~/stores/channels';

const WITH_STAFF: readonly ChannelType[] = [
  ChannelType.GroupBDSupport,
  ChannelType.CustomerService,
  ChannelType.CustomerFeedback,
  ChannelType.CustomerActiveFeedback,
  ChannelType.CustomerReferralActiveSupport,
  ChannelType.CustomerReferralSupport,
];

/** Warns in support chats that the team is offline. */
export const TeamOffline = observer(({ channel: { type } }: { channel: Channel }) => {
  if (!WITH_STAFF.includes(type) || stores.states.app.isCustomerSupportOnline) return null;
  return <Notice text={i18n.s('channels:team_offline')} />;
});
