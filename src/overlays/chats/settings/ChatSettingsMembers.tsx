import { ChannelUserRole } from 'contract';
import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { chunk } from '~/common/utilities';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { TileName } from '~/components/players/TileName';
import {
  Colors,
  FlashList,
  type IconName,
  scale,
  SvgIcon,
  Text,
  Touchable,
  verticalScale,
} from '~/components/ui';
import stores from '~/stores';
import type { ChannelUser } from '~/stores/channels';
import type { ChatSettingsModel } from './ChatSettingsModel';

const AVATAR = 60;
const PER_ROW = 4;
const MARKS = new Map<ChannelUserRole, IconName>([
  [ChannelUserRole.Admin, 'ico-admin'],
  [ChannelUserRole.Subscriber, 'ico-mute'],
]);

interface Props {
  model: ChatSettingsModel;
  /** Above the members. */
  children: ReactNode;
}

/** Everybody in the chat, which may be a whole club. */
export const ChatSettingsMembers = observer(({ model, children }: Props) => {
  const { members } = model;
  return (
    <FlashList
      data={chunk(members, PER_ROW)}
      keyExtractor={(row) => String(row[0]!.userId)}
      renderItem={({ item: row }) => (
        <View style={styles.row}>
          {row.map((member) => (
            <Member key={member.userId} member={member} onPress={() => model.onPressMember(member)} />
          ))}
        </View>
      )}
      ListHeaderComponent={
        <>
          {children}
          {members.length > 0 && (
            <Text type="section" role="heading" style={styles.heading}>
              {i18n.s('channels:chat_settings.members')}
            </Text>
          )}
        </>
      }
    />
  );
});

const Member = observer(({ member, onPress }: { member: ChannelUser; onPress: () => void }) => {
  const { role, userId } = member;
  // Looking up `member.user` also loads the player, but half a second later.
  useEffect(() => stores.services.players.getPlayersByUserIds([userId]), [userId]);
  const mark = MARKS.get(role);
  return (
    <Touchable onPress={onPress} style={styles.member}>
      <View>
        <PlayerAvatar player={member.user} size={AVATAR} disabled />
        {mark && (
          <View style={styles.mark}>
            <SvgIcon name={mark} size={13} color={Colors.BLUE} />
          </View>
        )}
      </View>
      <TileName name={member.user?.name} />
    </Touchable>
  );
});

const styles = StyleSheet.create({
  heading: { paddingHorizontal: scale(16), paddingTop: verticalScale(14), paddingBottom: verticalScale(12) },
  row: { flexDirection: 'row', paddingHorizontal: scale(4), paddingBottom: verticalScale(16) },
  member: { width: '25%', alignItems: 'center', gap: verticalScale(6), paddingHorizontal: scale(3) },
  mark: {
    position: 'absolute',
    right: scale(-2),
    bottom: 0,
    width: scale(22),
    height: scale(22),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: scale(11),
    backgroundColor: Colors.WHITE,
    boxShadow: `0 ${scale(1)}px ${scale(5)}px rgba(10, 32, 120, 0.25)`,
  },
});
