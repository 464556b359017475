import { UserRole, UserStatus } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors, GENDER_ICON_MAP } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { PlayerActiveAvatarBox } from '~/components/players/PlayerActiveAvatarBox';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { SvgIcon, Text, Touchable } from '~/components/ui';
import { PageAnnouncement } from '~/components/ui/text/announce';
import stores from '~/stores';
import type { Player } from '~/stores/players';
import { PlayerActions } from './PlayerActions';
import { PlayerMenu } from './PlayerMenu';
import { ProfileBar } from './ProfileBar';

interface Props {
  player: Player;
  onBack: () => void;
}

const FACE = 82;

/** The fixed header of a profile: photo, name and actions. */
export const PlayerProfileHeader = observer(({ player, onBack }: Props) => {
  const menu = new PlayerMenu(player);
  return (
    <View style={styles.head}>
      <PageAnnouncement title={player.name} />
      <ProfileBar onBack={onBack} onMore={menu.options.length ? menu.open : undefined} />
      <View style={styles.row}>
        <View style={styles.side}>
          <Face player={player} />
          <Handle player={player} />
        </View>
        <View style={styles.words}>
          <Text type="largeTitle" numberOfLines={2} role="heading">
            {player.name}
          </Text>
          <GenderAndAge player={player} />
          <PlayerActions player={player} />
        </View>
      </View>
    </View>
  );
});

const Face = observer(({ player }: { player: Player }) => {
  const { imageUrl, name } = player;
  const face = (
    <>
      <PlayerAvatar disabled player={player} size={FACE} />
      <PlayerActiveAvatarBox player={player} contextSize={FACE} style={styles.seen} />
    </>
  );
  if (!imageUrl) return <View>{face}</View>;
  return (
    <View>
      {face}
      <Touchable
        style={StyleSheet.absoluteFill}
        aria-label={`${name}: ${i18n.s('common:photo')}`}
        onPress={() =>
          void stores.services.navigation.post('/overlays/media-light-box', { urls: [imageUrl] })
        }
      />
    </View>
  );
});

/** Lets a long user name such as "omar.haddad" wrap after its separators. */
const breakable = (username: string) => username.replaceAll(/[._-]/g, '$&\u200B');

/** The user name, and for admins the user id. */
const Handle = observer(({ player: { userId, username, status } }: { player: Player }) => {
  const isStaff = stores.states.user.role === UserRole.Admin;
  if (status !== UserStatus.Active || !(username || isStaff)) return null;
  return (
    <Text type="note" align="center" numberOfLines={isStaff ? 3 : 2}>
      {isStaff && `ID: ${userId}\n`}
      {username && `@${breakable(username)}`}
    </Text>
  );
});

const GenderAndAge = observer(({ player: { gender, ageGroup } }: { player: Player }) => {
  const keys = [
    gender && `common:player_gender.${gender}`,
    ageGroup && `common:player_age.${ageGroup}`,
  ].filter(Boolean);
  if (!keys.length) return null;
  return (
    <View style={styles.gender}>
      <SvgIcon name={gender && GENDER_ICON_MAP[gender]} size={13} color={Colors.DARKGRAY} />
      <Text type="note" size={13}>
        {keys.map((key) => i18n.s(key!)).join(' • ')}
      </Text>
    </View>
  );
});

const styles = StyleSheet.create({
  head: { paddingBottom: verticalScale(12), backgroundColor: Colors.WHITE },
  row: { flexDirection: 'row', gap: scale(12), paddingHorizontal: scale(16) },
  side: { width: scale(94), alignItems: 'center', gap: verticalScale(6) },
  words: { flex: 1, gap: verticalScale(2) },
  gender: { flexDirection: 'row', alignItems: 'center', gap: scale(4) },
  seen: { right: -scale(2), bottom: scale(4) },
});
