/*
 * Shows the teams that `eligibleTeams` finds for the selected person as a horizontal row of tiles,
 * under a heading with their number. It does not decide what a tap means: the chosen team goes to
 * `onSelect`, so one list serves assigning, inviting and opening a further page. Each tile is an
 * observer of its own and can update its vacancy without the whole list rendering again.
 */
import { observer } from 'mobx-react-lite';
import { FlatList, StyleSheet, View } from 'react-native';
import { TeamAvatar } from '~/components/competitions/TeamAvatar';
import { scale, Text, Touchable } from '~/components/ui';
import type { Competition, CompetitionTeam } from '~/stores/competitions';
import { vacancyOf } from '../../participants/teamRoster';
import { OptionBlock } from '../OptionRow';
import type { SheetProps } from '../ParticipantSheets';
import { entryName, text } from '../texts';
import { eligibleTeams } from './eligibleTeams';

interface TileProps {
  competition: Competition;
  team: CompetitionTeam;
  onPress: () => void;
}

const EligibleTeamTile = observer(({ competition, team, onPress }: TileProps) => {
  // The vacancy picks the wording as well as the number: { isShort: true, num: 2 } gives
  // 'need_players' with 2, and isShort false gives 'spot_remaining' with 2. The same function
  // filters the list in `eligibleTeams`, so the note and the choice of teams agree.
  const vacancy = vacancyOf(competition, team);
  return (
    <Touchable onPress={onPress} style={styles.tile}>
      <View aria-hidden>
        <TeamAvatar competition={competition} team={team} size={60} />
      </View>
      <Text size={12} weight={700} align="center" numberOfLines={2}>
        {entryName(competition, team)}
      </Text>
      {vacancy && (
        <Text type="note" size={11} align="center" keepsSize>
          {text(vacancy.isShort ? 'need_players' : 'spot_remaining', { num: vacancy.num })}
        </Text>
      )}
    </Touchable>
  );
});

/** The teams that the selected person may join, in one scrolling row. */
export const EligibleTeamList = observer(
  ({ sheets, competition, onSelect }: SheetProps & { onSelect: (team: CompetitionTeam) => void }) => {
    // Without a selected person the list is empty, which shows a count of 0 and the note that
    // there are no eligible teams.
    const teams = sheets.person ? eligibleTeams(competition, sheets.person.participant) : [];
    return (
      <OptionBlock>
        <Text type="groupLabel">{text('eligible_teams', { num: teams.length })}</Text>
        {teams.length ? (
          <FlatList
            horizontal
            data={teams}
            keyExtractor={({ id }) => id}
            renderItem={({ item }) => (
              <EligibleTeamTile competition={competition} team={item} onPress={() => onSelect(item)} />
            )}
            style={styles.list}
            contentContainerStyle={styles.tiles}
          />
        ) : (
          <Text type="note">{text('no_eligible_teams')}</Text>
        )}
      </OptionBlock>
    );
  },
);

const styles = StyleSheet.create({
  // The row scrolls under the sheet's side padding.
  list: { marginHorizontal: -scale(16) },
  tiles: { gap: scale(6), paddingHorizontal: scale(12) },
  tile: { width: scale(84), alignItems: 'center', gap: scale(3) },
});
