import { MeetParticipantStatus, MeetParticipantType } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import { scale, verticalScale } from '~/common/scaling';
import { Text } from '~/components/ui';
import type { Meet, MeetSummary } from '~/stores/meets';
import { PlayerAvatar } from '../players/PlayerAvatar';
import { approvedCount } from '../status/compactMeetPill';

const SHOWN = 4;
const FACE = 20;

/** The number of filled places and the participants' avatars. */
export const MeetFaces = observer(({ meet }: { meet: Meet | MeetSummary }) => {
  const faces = meet.participants.filter(
    ({ isCoach, isHost, status }) => isHost || isCoach || status === MeetParticipantStatus.Approved,
  );
  const num =
    approvedCount(meet) + faces.filter(({ status }) => status !== MeetParticipantStatus.Approved).length;
  return (
    <View style={styles.line}>
      <Text size={12} weight={800}>
        {approvedCount(meet)}/{meet.numPlayers}
      </Text>
      <View style={styles.faces}>
        {faces.slice(0, SHOWN).map(({ referenceId, referenceType }, place) => (
          <PlayerAvatar
            key={place}
            userId={referenceId}
            plusOne={referenceType === MeetParticipantType.PlusOne}
            size={FACE}
            disabled
            style={[styles.face, place > 0 && styles.overlaps]}
          />
        ))}
      </View>
      {num > SHOWN && (
        <Text type="badge" color={Colors.DARKGRAY}>
          +{num - SHOWN}
        </Text>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: scale(7), marginTop: verticalScale(6) },
  faces: { flexDirection: 'row' },
  face: { borderRadius: scale(FACE / 2), boxShadow: `0 0 0 ${scale(2)}px ${Colors.WHITE}` },
  overlaps: { marginLeft: -scale(6) },
});
