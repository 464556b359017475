import { CompetitionMatchParticipantStatus } from 'contract';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { CompetitionParticipantAvatar } from '~/components/competitions/CompetitionParticipantAvatar';
import { matchEntryOf } from '~/components/competitions/matchRoles';
import { AsyncAction } from '~/components/forms';
import { Colors, scale, Tappable, Text, Touchable, verticalScale } from '~/components/ui';
import { BaseBottomSheet, BottomSheetUI } from '~/components/ui/sheets';
import type { CompetitionParticipant } from '~/stores/competitions';
import { setName } from '../scoreSets/sets';
import { SheetHeader } from '../scoreSets/SheetHeader';
import { AssignScoresetPlayersModel, type AssignScoresetPlayersRoute } from './AssignScoresetPlayersModel';
import { saveLineUps } from './lineUps';

/** Picks which members of one team play one set. */
export default class AssignScoresetPlayersOverlay extends BaseBottomSheet<AssignScoresetPlayersRoute> {
  private readonly model = new AssignScoresetPlayersModel(this.route.data);

  private readonly assign = new AsyncAction(async () => {
    const { score, teamNumber, selectedPlayers } = this.model;
    if (!score) this.stores.services.app.ui.indicateError();
    else if (!this.route.data.shouldSave) this.route.callback?.(score.id, teamNumber, selectedPlayers);
    else if (!(await saveLineUps(score, { [teamNumber]: selectedPlayers }))) return;
    await this.close();
  });

  private renderMember(participant: CompetitionParticipant) {
    const { match, selectedPlayers, onSelectPlayer } = this.model;
    const id = participant.snowflakeParticipantId;
    const isSelected = selectedPlayers.includes(id);
    const status = match && matchEntryOf(match, participant.id)?.status;
    const isUnnamed = !participant.name;
    return (
      <Tappable
        key={participant.id}
        role="checkbox"
        aria-checked={isSelected}
        aria-label={isUnnamed ? i18n.s('MeetDetailParticipantsComponent:no_name') : undefined}
        onPress={() => onSelectPlayer(id)}
        style={styles.cell}
      >
        <CompetitionParticipantAvatar
          participant={participant}
          size={46}
          includeName
          isSelected={isSelected}
        />
        {status === CompetitionMatchParticipantStatus.Unavailable && (
          <Text size={11} weight={700} align="center" color={Colors.DARKRED}>
            {i18n.s('common:cant_go')}
          </Text>
        )}
      </Tappable>
    );
  }

  override template() {
    const { score, side, selectedPlayers, onClearAssignment } = this.model;
    const participants = side?.members.flatMap(({ participant }) => participant ?? []) ?? [];
    return (
      <BottomSheetUI
        scrollable
        snapPoints={[participants.length > 4 ? '60%' : '40%']}
        onClose={this.close}
        headerComponent={
          <SheetHeader
            title={score ? setName(score) : i18n.s('matches:assign_players')}
            subtitle={side?.team?.name ?? undefined}
            label={i18n.s('common:assign')}
            action={this.assign}
          />
        }
      >
        <View style={styles.grid}>{participants.map((participant) => this.renderMember(participant))}</View>
        {participants.length === 0 && (
          <Text type="note" align="center">
            {i18n.s('matches:no_players')}
          </Text>
        )}
        {selectedPlayers.length > 0 && (
          <Touchable onPress={onClearAssignment} style={styles.clear}>
            <Text size={14} weight={700} color={Colors.DARKRED}>
              {i18n.s('matches:clear_assignment')}
            </Text>
          </Touchable>
        )}
      </BottomSheetUI>
    );
  }
}

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', padding: scale(8) },
  cell: { width: '25%', alignItems: 'center', paddingVertical: scale(6), borderRadius: scale(8) },
  clear: {
    alignSelf: 'center',
    minHeight: 44,
    justifyContent: 'center',
    marginBottom: verticalScale(24),
    paddingHorizontal: scale(16),
  },
});
