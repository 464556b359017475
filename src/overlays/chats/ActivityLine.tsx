import { ChannelType } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { longActiveTime } from '~/common/time';
import { Colors, scale, Text, verticalScale } from '~/components/ui';
import stores from '~/stores';
import type { Channel } from '~/stores/channels';

const MINUTE = 60;

/** Whether the other one of two is here, or when that was. */
export const ActivityLine = observer(({ channel: { type, players } }: { channel: Channel }) => {
  const { app, user } = stores.states;
  const others = players.filter(({ userId }) => userId !== user.userId);
  const lastSeen = type === ChannelType.None && others.length === 1 ? others[0]!.lastSeen : 0;
  if (!lastSeen) return null;
  const isHere = app.currentTimestamp - lastSeen < MINUTE;
  return (
    <View style={styles.line}>
      {isHere && <View style={styles.dot} />}
      <Text size={12}>
        {isHere ? i18n.s('common:active_now') : `${i18n.s('common:active')} ${longActiveTime(lastSeen)}`}
      </Text>
    </View>
  );
});

const styles = StyleSheet.create({
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: scale(5),
    marginTop: verticalScale(-8),
    paddingBottom: verticalScale(6),
  },
  dot: { width: scale(7), height: scale(7), borderRadius: scale(4), backgroundColor: Colors.GREEN },
});
