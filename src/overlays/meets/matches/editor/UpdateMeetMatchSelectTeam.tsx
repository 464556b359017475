/*
 * Lists the preset teams of a meet so that one can be put on a side or taken off it. There is no
 * draft and no confirm button: a press builds the new side at once and hands it to onChange. When
 * approved participants form no team, the ways to get teams take the place of the list.
 */
import { observer } from 'mobx-react-lite';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, window } from '~/common/scaling';
import { Text, Touchable } from '~/components/ui';
import { CountBib } from '../CountBib';
import { NoTeams } from '../NoTeams';
import { groupByTeam, namesOf, teamIdOf } from '../sides';
import { teamSide } from './matchDraft';
import type { SideProps } from './UpsertMeetMatchSetTeam';

export const UpdateMeetMatchSelectTeam = observer(
  ({ meet, side, opponent, onChange, onClose }: SideProps & { onClose: () => void }) => {
    const teams = groupByTeam(meet.approvedParticipants);
    // Closing is passed on as onLeave, so this picker is closed before the user is taken
    // elsewhere.
    if (!teams.length)
      return (
        <View style={styles.none}>
          <NoTeams meet={meet} onLeave={onClose} />
        </View>
      );
    return (
      <ScrollView style={styles.list}>
        {teams.map(({ teamId, participants }, index) => {
          // Pressing the side's own team passes null to teamSide in place of an id, which is how
          // the row doubles as a remove button.
          const isOwn = teamId === teamIdOf(side);
          // With team A on this side and B on the other, A offers removal, B is faded and
          // disabled, and a third team can be selected. A team found on both sides counts as own,
          // so it can still be removed.
          const isTaken = !isOwn && teamId === teamIdOf(opponent);
          return (
            <Touchable
              key={teamId}
              disabled={isTaken}
              onPress={() => onChange(teamSide(meet, isOwn ? null : teamId))}
              style={[styles.row, index > 0 && styles.divided, isTaken && styles.faded]}
            >
              <CountBib teamId={teamId} count={participants.length} />
              <Text size={13} style={styles.names}>
                {namesOf(meet, participants).join(', ')}
              </Text>
              {!isTaken && (
                <Text size={13} weight={700} color={isOwn ? Colors.RED : Colors.BLUE}>
                  {i18n.s(isOwn ? 'common:remove' : 'common:select')}
                </Text>
              )}
            </Touchable>
          );
        })}
      </ScrollView>
    );
  },
);

/**
 * The list takes at most half the window height and scrolls beyond that.
 */
const styles = StyleSheet.create({
  none: { padding: scale(16) },
  list: { maxHeight: window.height / 2 },
  row: { flexDirection: 'row', alignItems: 'center', gap: scale(10), padding: scale(12) },
  divided: { borderTopWidth: 1, borderTopColor: Colors.WHITEGRAY },
  faded: { opacity: 0.5 },
  names: { flex: 1 },
});
