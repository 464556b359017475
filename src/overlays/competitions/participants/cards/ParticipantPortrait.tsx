import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { RoleMark } from '~/components/participants/RoleMark';
import { Colors, scale, SvgIcon } from '~/components/ui';
import type { CompetitionParticipant } from '~/stores/competitions';
import { CompetitionParticipantAvatar } from '~/components/competitions/CompetitionParticipantAvatar';
import { isAnonymous } from '../participantDetails';

interface Props {
  participant: CompetitionParticipant;
  size: number;
  isCaptain?: boolean;
  isIneligible?: boolean;
}

/** A participant's picture with its staff and captain marks, and a red ring when ineligible. */
export const ParticipantPortrait = observer(({ participant, size, isCaptain, isIneligible }: Props) => {
  const disc = { width: scale(size), height: scale(size), borderRadius: scale(size / 2) };
  const { isAdmin, isReferee } = participant;
  return (
    <View aria-hidden style={[disc, isIneligible && styles.ring]}>
      {isAnonymous(participant) ? (
        <View style={[disc, styles.hidden]}>
          <SvgIcon name="ico-eyeslash" size={size / 2.5} color={Colors.DARKGRAY} />
        </View>
      ) : (
        <CompetitionParticipantAvatar participant={participant} size={size} />
      )}
      <RoleMark
        participant={{ isHost: isAdmin, isReferee, isCoach: false }}
        size={size}
        moreIcons={isCaptain ? ['ico-captain-stroke'] : []}
      />
    </View>
  );
});

const styles = StyleSheet.create({
  ring: { boxShadow: `0 0 0 ${scale(1.5)}px ${Colors.WHITE}, 0 0 0 ${scale(3.5)}px ${Colors.RED}` },
  hidden: { alignItems: 'center', justifyContent: 'center', backgroundColor: Colors.LIGHTERGRAY },
});
