import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { memberAnswers } from '~/components/status/meetAnswers';
import { type PillLook, pillLook } from '~/components/status/pillLook';
import { StatusPill, Text, Touchable } from '~/components/ui';
import type { MeetParticipant } from '~/stores/meets';
import type { Player } from '~/stores/players';

function pillOf({ isHost, isCoach, status }: MeetParticipant): PillLook | null {
  if (isHost || isCoach) return pillLook(isHost ? 'meets:host' : 'meets:coach', Colors.GREEN);
  return memberAnswers[status];
}

interface Props {
  player: Player;
  /** The member's entry in the meet. */
  entry?: MeetParticipant;
  onPress: (player: Player) => void;
}

/** A club member. One who has a role or an RSVP shows it, and cannot be chosen. */
export const MemberTile = observer(({ player, entry, onPress }: Props) => {
  const pill = entry && pillOf(entry);
  return (
    <Touchable disabled={Boolean(pill)} onPress={() => onPress(player)} style={styles.tile}>
      <View aria-hidden>
        <PlayerAvatar player={player} size={50} disabled style={pill && styles.faded} />
      </View>
      <Text
        size={12}
        weight={700}
        align="center"
        numberOfLines={2}
        color={pill ? Colors.DARKGRAY : Colors.BLACK}
      >
        {player.name}
      </Text>
      {pill && (
        <View style={styles.status}>
          <StatusPill numberOfLines={2} label={i18n.s(pill.i18nKey)} color={pill.color} />
        </View>
      )}
    </Touchable>
  );
});

const styles = StyleSheet.create({
  tile: { alignItems: 'center', gap: verticalScale(4), marginHorizontal: scale(-4), borderRadius: scale(8) },
  status: { maxWidth: '100%' },
  faded: { opacity: 0.4 },
});
