/*
 * Shows a team's bib as a checkbox that can be pressed. It keeps no state: the parent passes in
 * whether the team is chosen and has to change that in onPress, or the bib looks the same after a
 * press.
 */
import type { MeetParticipantTeam } from 'contract';
import { StyleSheet } from 'react-native';
import { Colors, MEET_PARTICIPANT_TEAM_UI } from '~/common/colors';
import { scale } from '~/common/scaling';
import { TeamBib } from '~/components/participants';
import { SvgIcon, Tappable } from '~/components/ui';
import { namifyTeam } from '~/stores/competitions';

interface Props {
  teamId: MeetParticipantTeam;
  isChosen: boolean;
  /**
   * Blocks the press and also fades the bib.
   */
  disabled?: boolean;
  onPress: () => void;
}

/** A team's bib: filled when it is chosen, else outlined. */
export function BibChoice({ teamId, isChosen, disabled, onPress }: Props) {
  // The color is needed just for the outline. White is swapped for light gray there, because a
  // white line would not show on a white background.
  const { color } = MEET_PARTICIPANT_TEAM_UI[teamId];
  return (
    <Tappable
      role="checkbox"
      aria-checked={isChosen}
      aria-label={namifyTeam(teamId)}
      disabled={disabled}
      onPress={onPress}
      style={[styles.bib, disabled && styles.faded]}
    >
      {isChosen ? (
        <TeamBib teamId={teamId} size={30} align="center" />
      ) : (
        <SvgIcon name="ico-bib-stroke" size={30} color={color === Colors.WHITE ? Colors.LIGHTGRAY : color} />
      )}
    </Tappable>
  );
}

const styles = StyleSheet.create({
  bib: {
    width: scale(46),
    height: scale(46),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: scale(8),
  },
  faded: { opacity: 0.3 },
});
