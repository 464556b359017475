/*
 * Shows a bib for each team and reports presses to the caller. It keeps no state: a press becomes
 * visible only when the caller passes a new `chosen`. With `countOf` the bibs carry numbers,
 * whether chosen or not, and the victory icon is not used.
 */
import { MEET_PARTICIPANT_TEAMS, type MeetParticipantTeam } from 'contract';
import { StyleSheet, View } from 'react-native';
import { Colors, MEET_PARTICIPANT_TEAM_UI, textColorOn } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { TeamBib } from '~/components/participants';
import { SvgIcon, Tappable, Text } from '~/components/ui';
import { ChoiceRow } from './ChoiceRow';

interface Props {
  title: string;
  /**
   * With null, every bib is outlined.
   */
  chosen: MeetParticipantTeam | null;
  /** Without it the chosen bib carries a victory hand. */
  countOf?: (team: MeetParticipantTeam) => number;
  /**
   * Also called for the bib that is already chosen, so the caller decides whether a second press
   * clears it.
   */
  onPress: (team: MeetParticipantTeam) => void;
}

const SIZE = 32;

/** One bib for each team: filled when chosen, else outlined. */
export const TeamChoices = ({ title, chosen, countOf, onPress }: Props) => (
  <ChoiceRow title={title}>
    {MEET_PARTICIPANT_TEAMS.map((team) => {
      // A white outline is drawn in light gray instead. A count of 0 becomes an empty string, so
      // neither the bib nor its spoken label shows a zero.
      const { color } = MEET_PARTICIPANT_TEAM_UI[team];
      const isChosen = team === chosen;
      // On a filled bib the mark must contrast with the team's color; an outlined one leaves the
      // background visible, so black is used.
      const ink = isChosen ? textColorOn(color) : Colors.BLACK;
      return (
        <Tappable
          key={team}
          role="checkbox"
          aria-checked={isChosen}
          aria-label={`${i18n.s(`teams:${team}`)} ${countOf?.(team) || ''}`.trim()}
          onPress={() => onPress(team)}
          style={styles.bib}
        >
          {isChosen ? (
            <TeamBib teamId={team} size={SIZE} />
          ) : (
            <SvgIcon
              name="ico-bib-stroke"
              size={SIZE}
              color={color === Colors.WHITE ? Colors.LIGHTGRAY : color}
            />
          )}
          <View style={styles.mark}>
            {countOf ? (
              <Text size={13} weight={800} color={ink}>
                {countOf(team) || ''}
              </Text>
            ) : (
              isChosen && <SvgIcon name="ico-victory" size={14} color={ink} />
            )}
          </View>
        </Tappable>
      );
    })}
  </ChoiceRow>
);

const styles = StyleSheet.create({
  bib: { borderRadius: scale(8) },
  mark: { position: 'absolute', left: 0, right: 0, bottom: verticalScale(4), alignItems: 'center' },
});
