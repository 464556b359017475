/*
 * Turns a participant's status into a short coloured label, with its text and colour taken from
 * ANSWERS.
 */
import type { CompetitionMatchParticipantStatus } from 'contract';
import i18n from '~/common/i18n';
import { Text } from '~/components/ui';
import { ANSWERS } from './availability';

interface Props {
  status: CompetitionMatchParticipantStatus | undefined;
  align?: 'left' | 'right' | 'center';
}

/** "Can go", "Maybe" or "Can't go". Nothing without an answer. */
export function MatchParticipantStatusBox({ status, align }: Props) {
  // ANSWERS has no entry for Unknown, so that status renders nothing, just like undefined.
  const answer = ANSWERS.find((each) => each.status === status);
  if (!answer) return null;
  return (
    <Text size={11} weight={700} color={answer.color} align={align}>
      {i18n.s(answer.text)}
    </Text>
  );
}
