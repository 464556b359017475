import { CompetitionParticipantAvatar } from '~/components/competitions/CompetitionParticipantAvatar';
import { MeetParticipantAvatar } from '~/components/participants';
import { CompetitionParticipant } from '~/stores/competitions';
import type { Participant } from './ActivityStats';

interface Props {
  participant: Participant | undefined;
  size: number;
  includeName?: boolean;
  /** For a competition's participant. The picture of a meet's participant opens their profile by itself. */
  onPress?: () => void;
}

export const ParticipantAvatar = ({ participant, onPress, ...look }: Props) =>
  participant instanceof CompetitionParticipant ? (
    <CompetitionParticipantAvatar participant={participant} onPress={onPress} {...look} />
  ) : (
    <MeetParticipantAvatar participant={participant} {...look} />
  );
