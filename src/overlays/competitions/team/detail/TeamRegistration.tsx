import { CompetitionTeamIsPaid } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { CompetitionTeamConfirmSwitchComponent } from '~/components/competitions/CompetitionTeamConfirmSwitchComponent';
import { Button, ChoicePill, Colors, scale, verticalScale } from '~/components/ui';
import { canOnTeam } from '../../participantSheets';
import type { TeamProps } from './TeamProps';

const { NA, Paid, Unpaid } = CompetitionTeamIsPaid;
const MARKS = [
  [Paid, 'common:paid'],
  [Unpaid, 'common:unpaid'],
] as const;

/** What organisers decide about a team: its status, whether it has paid, and its pool. */
export const TeamRegistration = observer(({ competition, team, sheets }: TeamProps) => {
  if (!canOnTeam(competition, team, 'paid')) return null;
  return (
    <View style={styles.controls}>
      {canOnTeam(competition, team, 'status') && (
        <CompetitionTeamConfirmSwitchComponent
          isConfirmed={team.isConfirmed}
          onChange={(status) => void sheets.actions.setTeamStatus(team, status)}
        />
      )}
      <View style={styles.row}>
        <View role="radiogroup" aria-label={i18n.s('common:paid')} style={styles.marks}>
          {MARKS.map(([mark, label]) => (
            <ChoicePill
              key={mark}
              label={i18n.s(label)}
              isChosen={team.isPaid === mark}
              onPress={() => void sheets.actions.setTeamPaid(team, team.isPaid === mark ? NA : mark)}
            />
          ))}
        </View>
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
  marks: { flexDirection: 'row', flexGrow: 1, gap: scale(8) },
});
