import type { CompetitionTeamIsPaid } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { positionName } from '~/components/sports/sportNames';
import { useAsyncAction } from '~/components/forms';
import { TileName } from '~/components/players/TileName';
import { Button, Colors, scale, Text, Touchable } from '~/components/ui';
import type { Competition, CompetitionParticipant } from '~/stores/competitions';
import { participantName, profileOpener } from '../participantDetails';
import { CardCell, COMPETITION_PARTICIPANT_AVATAR_SIZE } from './CardGrid';
import { PaidPill } from './PaidPill';
import { ParticipantPortrait } from './ParticipantPortrait';

interface Props {
  participant: CompetitionParticipant;
  /** What a tap does. Without it a tap opens the profile. */
  action?: () => void;
  /** Approves the request or cancels the invitation. */
  btnAction?: () => unknown;
  isRequested?: boolean;
  isInvited?: boolean;
  /** The viewer's rights: only an administrator or the team's captain gets the button. */
  isAdmin?: boolean;
  isCaptain?: boolean;
  /** The person shown is the captain. */
  isUserCaptain?: boolean;
  isIneligible?: boolean;
  paidMark?: CompetitionTeamIsPaid;
  positionId?: number | null;
  sport?: Competition['sport'];
  hasDivider?: boolean;
}

/** One person in a `CardGrid`. */
export const CompetitionParticipantCardComponent = observer((props: Props) => {
  const { participant, action, btnAction, isRequested, isInvited, isIneligible, paidMark, sport } = props;
  const answer = useAsyncAction();
  const name = participantName(participant);
  const position = sport?.positions.find(({ id }) => id === props.positionId);
  const hasButton = (isRequested || isInvited) && (props.isAdmin || props.isCaptain);
  const buttonLabel = i18n.s(isRequested ? 'common:approve' : 'common:cancel');
  return (
    <CardCell hasDivider={props.hasDivider}>
      <Touchable
        testID="participant-card"
        onPress={action ?? profileOpener(participant)}
        style={styles.person}
      >
        <ParticipantPortrait
          participant={participant}
          size={COMPETITION_PARTICIPANT_AVATAR_SIZE}
          isCaptain={props.isUserCaptain}
          isIneligible={isIneligible}
        />
        <TileName name={name} style={styles.name} />
        {sport && position && (
          <Text type="note" size={11} align="center" keepsSize>
            {positionName(sport, position)}
          </Text>
        )}
        {isIneligible && (
          <Text size={11} weight={700} align="center" color={Colors.DARKRED} keepsSize>
            {i18n.s('common:ineligible')}
          </Text>
        )}
        {paidMark !== undefined && (
          <View>
            <PaidPill mark={paidMark} />
          </View>
        )}
      </Touchable>
      {btnAction && hasButton && (
        <Button
          size="xs"
          type="blue-stroke"
          label={buttonLabel}
          aria-label={`${buttonLabel}: ${name}`}
          {...answer.button(btnAction)}
          style={[styles.button, !isRequested && styles.cancel]}
          textStyle={!isRequested && styles.cancelText}
        />
      )}
    </CardCell>
  );
});

const styles = StyleSheet.create({
  person: { flexGrow: 1, alignSelf: 'stretch', alignItems: 'center', gap: scale(1) },
  name: { marginTop: scale(3) },
  button: { alignSelf: 'stretch', paddingHorizontal: scale(2) },
  cancel: { borderColor: Colors.GRAY },
  cancelText: { color: Colors.DARKGRAY },
});
