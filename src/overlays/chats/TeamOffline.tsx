import { ChannelType } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, scale, SvgIcon, Text, verticalScale } from '~/components/ui';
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
  return (
    <View style={styles.banner}>
      <SvgIcon name="ico-info" size={20} />
      <Text size={13} style={styles.words}>
        {i18n.s('channels:team_offline')}
      </Text>
    </View>
  );
});

const styles = StyleSheet.create({
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(10),
    paddingVertical: verticalScale(10),
    paddingHorizontal: scale(16),
    backgroundColor: Colors.PALEYELLOW,
  },
  words: { flex: 1 },
});
