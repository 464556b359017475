import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Button, Colors, scale, verticalScale } from '~/components/ui';
import { CompetitionTeamConfirmSwitchComponent } from '../CompetitionTeamConfirmSwitchComponent';
import { PaidChoice } from '../PaidChoice';
import { canOnTeam } from '../../participantSheets';
import type { TeamProps } from './TeamProps';

/** What organisers decide about a team: its status, whether it has paid, and its pool. */
export const TeamRegistration = observer(({ competition, team, sheets }: TeamProps) => {
  if (!canOnTeam(competition, team, 'paid')) return null;
  return (
    <View style={styles.controls}>
      {canOnTeam(competition, team, 'status') && (
        <CompetitionTeamConfirmSwitchComponent
          isConfirmed={team.isConfirmed}
          onChange={(status) => sheets.actions.setTeamStatus(team, status)}
        />
      )}
      <View style={styles.row}>
        <PaidChoice
          value={team.isPaid}
          onChange={(mark) => void sheets.actions.setTeamPaid(team, mark)}
          style={styles.marks}
        />
        {canOnTeam(competition, team, 'pool') && (
          <Button
            size="xs"
            type="blue-stroke"
            label={i18n.s('CompetitionDetailParticipantsComponent:set_pool')}
            onPress={() => sheets.onOpenSetPoolModal(team)}
          />
        )}
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  controls: {
    gap: verticalScale(10),
    paddingHorizontal: scale(16),
    paddingVertical: verticalScale(12),
    borderBottomWidth: scale(6),
    borderBottomColor: Colors.LIGHTBLUE,
  },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: scale(8) },
  marks: { flexGrow: 1 },
});
