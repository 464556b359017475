import { MeetParticipantStatus } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { StatusPill, Text, Touchable } from '~/components/ui';
import type { MeetParticipant } from '~/stores/meets';
import type { Player } from '~/stores/players';

type Label = readonly [key: string, color: string];

const STATUS_LABELS: Partial<Record<MeetParticipantStatus, Label>> = {
  [MeetParticipantStatus.Approved]: ['meets:joined', Colors.GREEN],
  [MeetParticipantStatus.Hold]: ['meets:hold', Colors.YELLOW],
  [MeetParticipantStatus.Requested]: ['meets:requested', Colors.YELLOW],
  [MeetParticipantStatus.Waitlist]: ['meets:waitlist', Colors.YELLOW],
  [MeetParticipantStatus.Maybe]: ['common:maybe', Colors.YELLOW],
  [MeetParticipantStatus.Declined]: ['common:cantGo', Colors.RED],
};

function labelOf({ isHost, isCoach, status }: MeetParticipant): Label | undefined {
  if (isHost || isCoach) return [isHost ? 'meets:host' : 'meets:coach', Colors.GREEN];
  return STATUS_LABELS[status];
}

interface Props {
  player: Player;
  /** The member's entry in the meet. */
  entry?: MeetParticipant;
  onPress: (player: Player) => void;
}

/** A club member. One who has a role or an RSVP shows it, and cannot be chosen. */
export const MemberTile = observer(({ player, entry, onPress }: Props) => {
  const label = entry && labelOf(entry);
  const status = label && i18n.s(label[0]);
  return (
    <Touchable disabled={Boolean(label)} onPress={() => onPress(player)} style={styles.tile}>
      <View aria-hidden>
        <PlayerAvatar player={player} size={50} disabled style={label && styles.faded} />
      </View>
      <Text
        size={12}
        weight={700}
        align="center"
        numberOfLines={2}
        color={label ? Colors.DARKGRAY : Colors.BLACK}
      >
        {player.name}
      </Text>
      {label && status && (
        <View style={styles.status}>
          <StatusPill numberOfLines={2} label={status} color={label[1]} />
        </View>
      )}
    </Touchable>
  );
});

const styles = StyleSheet.create({
  tile: { alignItems: 'center', gap: verticalScale(4), marginHorizontal: scale(-4), borderRadius: scale(8) },
  status: { maxWidth: '96%' },
  faded: { opacity: 0.4 },
});
