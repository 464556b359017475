import { MeetParticipantType } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import { scale } from '~/common/scaling';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { SvgIcon, Text } from '~/components/ui';
import type { MeetParticipant } from '~/stores/meets';

const SIZE = 39;

interface Props {
  participant: MeetParticipant;
  isDroppin: boolean;
  /** A divider separates the hosts from the others. */
  isLastHost: boolean;
}

/** One avatar in the participant strip. */
export const MeetDetailParticipantCircle = observer(({ participant, isDroppin, isLastHost }: Props) => {
  const { reference, referenceId, referenceType } = participant;
  return (
    <>
      {referenceId === null ? (
        <View style={[styles.circle, styles.kept]}>
          <SvgIcon name={isDroppin ? 'ico-ball-boy' : 'ico-lock'} size={18} />
        </View>
      ) : (
        <PlayerAvatar
          player={reference}
          userId={referenceId}
          size={SIZE}
          plusOne={referenceType === MeetParticipantType.PlusOne}
          disabled
        />
      )}
      {isLastHost && <View style={styles.line} />}
    </>
  );
});

/** An open spot. */
export const OpenCircle = () => <View style={[styles.circle, styles.open]} />;

/** The overflow count. It is solid, to distinguish it from an open spot. */
export const MoreCircle = ({ count }: { count: number }) => (
  <View style={[styles.circle, styles.more]}>
    <Text size={13} weight={800} color={Colors.BLUE}>
      +{count}
    </Text>
  </View>
);

const styles = StyleSheet.create({
  circle: {
    width: scale(SIZE),
    height: scale(SIZE),
    borderRadius: scale(SIZE / 2),
    alignItems: 'center',
    justifyContent: 'center',
  },
  kept: { backgroundColor: Colors.YELLOW },
  more: { backgroundColor: Colors.LIGHTBLUE },
  open: { borderWidth: scale(1.5), borderStyle: 'dashed', borderColor: Colors.GRAY },
  line: {
    width: 1,
    height: scale(28),
    marginHorizontal: scale(2),
    backgroundColor: Colors.LIGHTGRAY,
  },
});
