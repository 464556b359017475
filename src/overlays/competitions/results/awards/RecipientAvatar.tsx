/*
 * Shows a recipient as a team avatar or a participant avatar, whichever the competition finds for
 * the id.
 */
import { observer } from 'mobx-react-lite';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { CompetitionParticipantAvatar } from '~/components/competitions/CompetitionParticipantAvatar';
import { TeamAvatar } from '~/components/competitions/TeamAvatar';
import type { Competition } from '~/stores/competitions';
import type { Recipient } from './recipients';

interface Props {
  competition: Competition;
  recipient: Recipient;
  size: number;
  style?: StyleProp<ViewStyle>;
}

export const RecipientAvatar = observer(({ competition, recipient, size, style }: Props) => {
  // The id alone decides, not the recipient's type: it is tried as a team first. The avatar is
  // hidden from screen readers, as its users print the name beside it.
  const team = competition.getTeam(recipient.id);
  return (
    <View aria-hidden style={style}>
      {team ? (
        <TeamAvatar competition={competition} team={team} size={size} />
      ) : (
        <CompetitionParticipantAvatar participant={competition.getParticipant(recipient.id)} size={size} />
      )}
    </View>
  );
});
