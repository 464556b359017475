/*
 * Shows one coach as a pressable card with photo, name, sport and experience, and opens the
 * coach's page for that sport. The sport and the experience are left out when the coach has none.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { PlayerActiveAvatarBox } from '~/components/players/PlayerActiveAvatarBox';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { sportName } from '~/components/sports/sportNames';
import { cardStyle, Colors, scale, SPORT_ICON_MAP, SvgIcon, Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import type { Coach } from '~/stores/coaches';

export const SearchCoachCard = observer(({ coach }: { coach: Coach }) => {
  // `experience` is tested with a ternary below because `&&` would put an empty string directly
  // into the Touchable, outside a Text.
  const { experience, sport, sportId, user, userId } = coach;
  const open = () =>
    stores.services.navigation.post(`/overlays/players/${userId}/sports/${sportId}/coaching`);
  // The avatar is disabled and hidden from screen readers, so the card acts as one button, named
  // by its text.
  return (
    <Touchable onPress={open} style={[cardStyle, styles.card]}>
      <View style={styles.photo}>
        <View aria-hidden>
          <PlayerAvatar player={user} size={54} disabled />
        </View>
        <PlayerActiveAvatarBox player={user} inDays />
      </View>
      <Text type="item" numberOfLines={1}>
        {user?.name}
      </Text>
      {sport && (
        <View style={styles.sport}>
          <SvgIcon name={SPORT_ICON_MAP[sport.key]} size={13} color={Colors.BLUE} />
          <Text type="note">{sportName(sport)}</Text>
        </View>
      )}
      {experience ? (
        <View style={styles.experience}>
          <Text size={13} weight={500} numberOfLines={2}>
            {experience}
          </Text>
        </View>
      ) : null}
    </Touchable>
  );
});

/**
 * The photo hangs 18 out of the card's left side, which the margin of 30 makes room for, leaving
 * 12 to the edge. Being 54 wide, it ends at 36 inside the card, 12 before the text at 48. The
 * minimum height of 70 is the photo plus 8 above and below.
 */
const styles = StyleSheet.create({
  card: {
    minHeight: scale(70),
    marginLeft: scale(30),
    marginRight: scale(12),
    marginBottom: scale(12),
    padding: scale(12),
    paddingLeft: scale(48),
  },
  photo: {
    position: 'absolute',
    top: scale(8),
    left: scale(-18),
    borderRadius: scale(27),
    boxShadow: `0 0 0 ${scale(3)}px ${Colors.WHITE}`,
  },
  sport: { flexDirection: 'row', alignItems: 'center', gap: scale(5) },
  experience: {
    marginTop: scale(8),
    paddingTop: scale(8),
    borderTopWidth: 1,
    borderTopColor: Colors.WHITEGRAY,
  },
});
