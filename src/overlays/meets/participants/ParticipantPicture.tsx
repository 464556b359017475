/*
 * Draws one participant as a disc: an icon on yellow when `referenceId` is null, else that user's
 * avatar, with a red veil over either for a marked no-show. As an observer it redraws when the
 * participant's values that it reads change. The whole picture is hidden from screen readers, so
 * the name has to be given beside it.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import { scale } from '~/common/scaling';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { SvgIcon, Text } from '~/components/ui';
import type { MeetParticipant } from '~/stores/meets';
import { isDroppin } from '~/components/participants/meetTimes';
import { isGuest, spotLabel } from '~/components/participants/participantDetails';

interface Props {
  participant: MeetParticipant;
  /** The meet's start, which distinguishes a drop-in from a reserved spot. */
  startDateTime: number;
  /**
   * Before scaling. The disc is scaled here, while the avatar receives the number as it is.
   */
  size: number;
  markNoShow?: boolean;
}

/** The smallest picture in which a spot's label fits. */
const LABELLED = 60;

/** The round picture of a player, a guest or a reserved spot. It is not pressable. */
export const ParticipantPicture = observer(({ participant, startDateTime, size, markNoShow }: Props) => {
  // Shared by the container, the spot and the veil, so that they cover each other exactly; half
  // the size as radius makes it round.
  const disc = { width: scale(size), height: scale(size), borderRadius: scale(size / 2) };
  // The helpers get just the start, which spares the caller from handing over the observed meet.
  const meet = { startDateTime };
  return (
    <View aria-hidden style={disc}>
      {participant.referenceId === null ? (
        <View style={[disc, styles.spot]}>
          <SvgIcon name={isDroppin(meet, participant) ? 'ico-ball-boy' : 'ico-lock'} size={16} />
          {size >= LABELLED && (
            <Text size={10} weight={700} align="center" numberOfLines={2} style={styles.label}>
              {spotLabel(meet, participant)}
            </Text>
          )}
        </View>
      ) : (
        <PlayerAvatar userId={participant.referenceId} size={size} plusOne={isGuest(participant)} disabled />
      )}
      {markNoShow && participant.isNoShow && <View style={[disc, styles.noShow]} />}
    </View>
  );
});

const styles = StyleSheet.create({
  spot: { alignItems: 'center', justifyContent: 'center', backgroundColor: Colors.YELLOW },
  label: { paddingHorizontal: scale(4) },
  noShow: {
    position: 'absolute',
    backgroundColor: `${Colors.RED}80`,
    boxShadow: `0 0 0 ${scale(2)}px ${Colors.WHITE}, 0 0 0 ${scale(4)}px ${Colors.RED}`,
  },
});
