/*
 * Draws the players below the score and wires them to the editor's model. The model decides which
 * of three views appears and whether entry is allowed; this component turns those answers into
 * handlers, and leaves a handler undefined where an action is not available. Pressing a player in
 * the rosters opens the panel through the model, which then supplies the selected player.
 */
import { observer } from 'mobx-react-lite';
import { ScrollView, StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import {
  MatchesPlayerModalComponent,
  MatchPlayersList,
  MatchSinglesStatsList,
  MatchTeamsSwiperComponent,
  type ScoringSide,
} from '~/components/matches/scoring';
import { verticalScale } from '~/components/ui';
import { AssignLink, NoPlayersAssigned } from '../lineUp/AssignLink';
import type { UpsertScoreModel } from './UpsertScoreModel';

/** The editor's lower area: the one-on-one stats table, the player picker for a chosen stat, or the rosters. */
export const UpsertScorePlayersList = observer(({ model }: { model: UpsertScoreModel }) => {
  const { competition, sides, players, sport, stats } = model;
  if (!sides || !players) return null;
  // Shared by the stats table and the panel, so both lose stat entry together when the model
  // cannot be edited.
  const onStep = model.canEdit ? model.stepStat : undefined;

  // Worked out once per render for both footers. A captain of side 1 who is no organiser gives a
  // set holding only 1.
  const assignable = new Set(([1, 2] as const).filter((side) => model.canAssign(side)));
  // Gives the link to those who may assign, the note to others if the side is empty, and otherwise
  // false, which renders nothing.
  const footer = (side: ScoringSide, align: 'left' | 'right') =>
    assignable.has(side.number) ? (
      <AssignLink
        label={i18n.s('matches:assign_players')}
        align={align}
        onPress={() => model.onAssign(side.number)}
      />
    ) : (
      side.players.length === 0 && <NoPlayersAssigned align={align} />
    );

  const content = () => {
    // Checked first, so one against one keeps its table even with a stat chosen. It takes the
    // plain sides, not the line-ups.
    if (model.isSinglePlayerMatch)
      return <MatchSinglesStatsList sides={sides} sport={sport} stats={stats} showPlayers onStep={onStep} />;
    if (model.showTeamSwiper)
      return <MatchTeamsSwiperComponent sides={players} onSaveStat={model.onSaveStat} />;
    return (
      <MatchPlayersList
        sides={players}
        sport={sport}
        stats={stats}
        onPressItem={model.hasStats && !model.isForfeited ? model.onOpenPlayerModal : undefined}
        footer={competition?.isRacquetSport ? footer : undefined}
      />
    );
  };

  return (
    <>
      <ScrollView tabIndex={0} contentContainerStyle={styles.content}>
        {content()}
      </ScrollView>
      <MatchesPlayerModalComponent
        visible={model.isPlayerModalOpen}
        player={model.selectedParticipant}
        sport={sport}
        stats={stats}
        onStep={onStep}
        onClose={model.onClosePlayerModal}
      />
    </>
  );
});

const styles = StyleSheet.create({
  content: { paddingTop: verticalScale(8), paddingBottom: verticalScale(48) },
});
