/*
 * Sums up the matches of a meet in one line of courts, players, teams and rounds, and adds the
 * controls for those who manage matches. The summary is worked out from the meet on each render
 * and not stored, so it can't go stale beside the matches.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { Button, SwitchBar, Text } from '~/components/ui';
import stores from '~/stores';
import type { Meet } from '~/stores/meets';
import { courtWord } from './courts';
import { openGenerator } from './links';
import { memberIdsOf, sidesOf, teamIdOf, teamMembersOf } from './sides';

/**
 * Matches without a court or round carry null and add nothing: 0, 0, 2 and null count as 2.
 */
const countDistinct = (values: readonly unknown[]) => new Set(values.filter((value) => value !== null)).size;

function summaryOf(meet: Meet): string {
  const { matches } = meet;
  const sides = matches.flatMap(sidesOf);
  const courts = countDistinct(matches.map(({ sublocationIdx }) => sublocationIdx));
  // A side without a team yields an empty array, which flatMap drops; the set then keeps each team
  // once.
  const teamIds = [...new Set(sides.flatMap((side) => teamIdOf(side) ?? []))];
  const members = teamIds.flatMap((id) => teamMembersOf(meet, id));
  // Joins the members listed on the sides with those of the teams that play, so somebody found
  // both ways counts once.
  const playerIds = new Set([...sides.flatMap(memberIdsOf), ...members.map(({ id }) => id)]);
  // Counts participants rather than ids, which leaves out ids that belong to nobody in the meet.
  const players = meet.participants.filter(({ id }) => playerIds.has(id)).length;
  const teams = teamIds.length;
  // A round of 0 means no round, so it becomes null and is not counted.
  const rounds = countDistinct(matches.map(({ round }) => round || null));
  // A count of 0 is falsy and its part is filtered out. With 2 courts, 8 players, no teams and 3
  // rounds, three parts are joined.
  return [
    courts && `${courts} ${courtWord(meet, courts).toLowerCase()}`,
    players && i18n.s('common:num_players', { num: players }),
    teams && i18n.s('common:num_teams', { num: teams }),
    rounds && i18n.s('MeetMatches:num_rounds', { num: rounds }),
  ]
    .filter(Boolean)
    .join(' · ');
}

/** A summary of the matches. Those who manage them also get the player-scoring switch and the generator. */
export const MeetMatchesManageBar = observer(({ meet }: { meet: Meet }) => {
  const label = i18n.s('MeetMatches:player_scoring');
  // Sends the opposite of the meet's present flag; the switch reads that same flag and no copy is
  // kept here.
  const toggle = () => stores.services.meets.meet.togglePlayerScoring(meet.id, !meet.allowPlayerScoring);
  return (
    <View style={styles.bar}>
      <Text size={13} weight={700}>
        {summaryOf(meet)}
      </Text>
      {meet.userParticipant?.canManageMatches && (
        <View style={styles.row}>
          <SwitchBar aria-label={label} isActive={meet.allowPlayerScoring} onSwitch={toggle} />
          <Text type="note" style={styles.label}>
            {label}
          </Text>
          <Button
            size="xs"
            type="blue-stroke"
            label={i18n.s('MeetMatches:generate_matches')}
            onPress={() => openGenerator(meet)}
          />
        </View>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  bar: {
    gap: verticalScale(6),
    paddingHorizontal: scale(16),
    paddingVertical: verticalScale(10),
    backgroundColor: Colors.WHITE,
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: scale(8) },
  label: { flex: 1 },
});
