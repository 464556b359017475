import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { playerOf } from '~/components/participants';
import { positionName } from '~/components/sports/sportNames';
import { SvgIcon } from '~/components/ui';
import { Chip } from '../Chip';
import { ChoiceRow } from '../ChoiceRow';
import { TeamChoices } from '../TeamChoices';
import type { ContentProps } from './ParticipantSheet';

/** The participant's team and position. A press on the current one clears it; a star marks a preferred position. */
export const TeamContent = observer(({ sheet, participant }: ContentProps) => {
  const { meet, sport } = sheet.tab;
  const { teamId, positionId } = participant;
  const { approvedParticipants } = meet;
  const teamIds = approvedParticipants.map((entry) => entry.teamId);
  const preferred = playerOf(participant)?.sportPositionIds ?? [];
  return (
    <>
      <TeamChoices
        title={i18n.s('MeetParticipantRolesActionSheet:putYourTeam')}
        chosen={teamId}
        countOf={(team) => teamIds.filter((id) => id === team).length}
        onPress={(team) => sheet.onChangeParticipant({ teamId: team === teamId ? null : team })}
      />
      {sport && sport.positions.length > 0 && (
        <ChoiceRow title={i18n.s('MeetDetailParticipantsComponent:sort.positions')}>
          {sport.positions.map((position) => (
            <View key={position.id}>
              <Chip
                label={positionName(sport, position)}
                isOn={position.id === positionId}
                onPress={() =>
                  sheet.onChangeParticipant({ positionId: position.id === positionId ? null : position.id })
                }
              />
              {preferred.includes(position.id) && (
                <SvgIcon name="ico-star-fill" size={13} color={Colors.ORANGE} style={styles.star} />
              )}
            </View>
          ))}
        </ChoiceRow>
      )}
    </>
  );
});

const styles = StyleSheet.create({
  star: { position: 'absolute', top: scale(-5), right: scale(-3), pointerEvents: 'none' },
});
