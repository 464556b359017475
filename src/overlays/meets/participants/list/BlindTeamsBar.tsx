/*
 * Shows a strip about blind teams above the confirmed participants, with a button for hosts who
 * may change the setting. The button opens an action sheet built from CHOICES, and the chosen
 * number of seconds goes to the meet service with the meet's id. The strip then follows the meet's
 * own blindTeams value, as it keeps no state itself.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { noShowPhase } from '~/components/participants';
import { Button, Text } from '~/components/ui';
import stores from '~/stores';
import type { Meet } from '~/stores/meets';
import { SORT_TYPE } from '../displayTypes';
import type { ParticipantsTab } from '../ParticipantsTab';

const HOUR = 3600;
/** Seconds before the start; 0 turns blind teams off. */
const CHOICES = [300, HOUR, 2 * HOUR, 4 * HOUR, 24 * HOUR, 0];

/**
 * Seconds below an hour become minutes, so 300 gives 5. From an hour on they become hours, with a
 * separate text for exactly one: 3600 gives 1 and 7200 gives 2. Callers handle 0 themselves, since
 * it would read as zero minutes here.
 */
function timeText(seconds: number): string {
  if (seconds < HOUR) return i18n.s('GenerateTeamsOverlay:num_mins', { num: seconds / 60 });
  return i18n.s(`GenerateTeamsOverlay:${seconds === HOUR ? 'num_hour' : 'num_hours'}`, {
    num: seconds / HOUR,
  });
}

function onChangeBlindTeams(meet: Meet): void {
  const { app, meets } = stores.services;
  app.ui.showActionSheet({
    title: i18n.s('GenerateTeamsOverlay:when_participants_see_teams'),
    options: CHOICES.map((seconds) => ({
      text: seconds
        ? `${timeText(seconds)} ${i18n.s('GenerateTeamsOverlay:before_meet_start')}`
        : i18n.s('common:off'),
      // Nothing waits for the result, so the sheet's action returns at once.
      action: () => void meets.meet.toggleBlindTeams(meet.id, seconds),
    })),
  });
}

/** Lets a host choose when players see the teams, and tells the waiting players when that is. */
export const BlindTeamsBar = observer(({ tab }: { tab: ParticipantsTab }) => {
  const { meet } = tab;
  const { blindTeams } = meet;
  // Changing needs a host, the list sorted by teams and a meet that isn't in its no-show phase
  // yet.
  const canChange = tab.isHost && tab.display.sortType === SORT_TYPE.Teams && !noShowPhase(meet, tab.now);
  // Someone who can't change the setting still sees the strip while teams are hidden from them,
  // but without the button. Past or cancelled meets show it to nobody.
  if (tab.isPastCancelled || !(canChange || tab.areTeamsHidden)) return null;
  return (
    <View style={styles.bar}>
      <Text size={13} style={styles.text}>
        {blindTeams
          ? i18n.s('GenerateTeamsOverlay:teams_blind_num_time_before', { time: timeText(blindTeams) })
          : i18n.s('GenerateTeamsOverlay:blind_teams')}
      </Text>
      {canChange && (
        <Button
          type="blue-stroke"
          size="xs"
          label={i18n.s(blindTeams ? 'common:change' : 'MeetDetailParticipantsTeamsComponent:turn_on')}
          onPress={() => onChangeBlindTeams(meet)}
        />
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(10),
    marginHorizontal: scale(16),
    marginBottom: verticalScale(4),
    paddingVertical: verticalScale(8),
    paddingHorizontal: scale(12),
    borderWidth: 1,
    borderRadius: scale(12),
    borderColor: Colors.YELLOW,
    backgroundColor: '#FFF9EA',
  },
  text: { flex: 1 },
});
