/*
 * Draws one line of a meet's standings: rank, picture, name and values. The row's type decides the
 * path: a player's id is looked up in the meet, while a team's id leads to its members, whose own
 * names are listed below the team's name. The figures are not chosen here; a column brings its own
 * function from the row to the text. The user's own row, or that of their team, gets a tinted
 * background.
 */
import type { MeetParticipantTeam } from 'contract';
import type { MeetStanding } from 'contract/rules/meetStandings';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { displayName, MeetParticipantAvatar, ownName, TeamBib } from '~/components/participants';
import { Text } from '~/components/ui';
import type { Meet } from '~/stores/meets';
import { teamMembersOf } from '../sides';
import type { Column } from './columns';

interface Props {
  meet: Meet;
  row: MeetStanding;
  columns: readonly Column[];
  /** It shares the rank of the row above. */
  isTied: boolean;
}

export const StandingRow = observer(({ meet, row, columns, isTied }: Props) => {
  // Number() brings the id to the key type of the map.
  const player = row.type === 'player' ? meet.participantsIdMap.get(Number(row.id)) : undefined;
  const members = row.type === 'team' ? teamMembersOf(meet, row.id as MeetParticipantTeam) : [];
  // Dropping empty names keeps stray commas out of the joined list. A player row has no members,
  // so it gets no second line.
  const names = members.map(ownName).filter(Boolean);
  const own = meet.userParticipant;
  // A tied row leaves its rank blank: with two rows ranked 2, the first shows 2 and the second
  // nothing. The first column is drawn larger and bolder than those after it, so the order of the
  // columns carries meaning.
  return (
    <View
      testID="standing"
      style={[styles.row, (row.id === own?.id || row.id === own?.teamId) && styles.own]}
    >
      <Text
        size={14}
        weight={800}
        align="center"
        color={row.ranking <= 3 ? Colors.BLUE : Colors.BLACK}
        style={styles.rank}
      >
        {isTied ? '' : row.ranking}
      </Text>
      {player ? (
        <MeetParticipantAvatar participant={player} size={36} />
      ) : (
        <TeamBib teamId={String(row.id)} size={30} align="center" />
      )}
      <View style={styles.name}>
        <Text size={13.5} weight={700} numberOfLines={2}>
          {player ? displayName(meet, player) : i18n.s(`teams:${row.id}`)}
        </Text>
        {names.length > 0 && (
          <Text size={11} weight={500} color={Colors.DARKGRAY}>
            {names.join(', ')}
          </Text>
        )}
      </View>
      {columns.map(({ title, width, value, hasMatches }, index) => (
        <View key={title} style={{ width: scale(width) }}>
          <Text size={index ? 13.5 : 15} weight={index ? 600 : 800} align="center">
            {value(row)}
          </Text>
          {hasMatches && <Text size={10.5} align="center" color={Colors.DARKGRAY}>{`(${row.matches})`}</Text>}
        </View>
      ))}
    </View>
  );
});

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: scale(52),
    padding: scale(6),
    borderTopWidth: 1,
    borderTopColor: Colors.WHITEGRAY,
  },
  own: { backgroundColor: Colors.PALEYELLOW },
  rank: { width: scale(24), marginRight: scale(4) },
  name: { flex: 1, marginLeft: scale(8) },
});
