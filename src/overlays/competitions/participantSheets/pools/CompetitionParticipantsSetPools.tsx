import { observer } from 'mobx-react-lite';
import { FlatList, StyleSheet, View } from 'react-native';
import { TeamAvatar } from '~/components/competitions/TeamAvatar';
import { Colors, scale, SvgIcon, Text, Touchable } from '~/components/ui';
import type { SheetProps } from '../ParticipantSheets';
import { text } from '../texts';
import { changePools } from './changePools';
import { poolLetters } from './poolDraw';

const AVATAR = 26;

const PoolCell = observer(({ sheets, competition, letter }: SheetProps & { letter: string }) => {
  const { teamSelected: selected, actions } = sheets;
  if (!selected) return null;
  const isCurrent = selected.group === letter;
  const pool = isCurrent ? null : letter;
  const teams = competition.teams
    .filter((team) => team.group === letter && team.isInDraw)
    .sort((a, b) => a.seed - b.seed);
  return (
    <View style={styles.half}>
      <Touchable
        role="checkbox"
        aria-checked={isCurrent}
        onPress={() =>
          changePools(sheets, competition, { [selected.id]: pool }, () => actions.setTeamPool(selected, pool))
        }
        style={[styles.cell, isCurrent && styles.current]}
      >
        <View style={styles.header}>
          <Text type="item">{`${text('pool')} ${letter}`}</Text>
          <Text size={12} weight={500}>
            {text(competition.isSinglePlayer ? 'num_players' : 'num_teams', { num: teams.length })}
          </Text>
        </View>
        <View aria-hidden style={styles.teams}>
          {teams.map((team) => (
            <TeamAvatar key={team.id} competition={competition} team={team} size={AVATAR} />
          ))}
          {!isCurrent && (
            <View style={styles.plus}>
              <SvgIcon name="ico-plus" size={12} color={Colors.BLUE} />
            </View>
          )}
        </View>
      </Touchable>
    </View>
  );
});

/** Puts the selected team into a pool. Choosing its current pool takes it out. */
export const CompetitionParticipantsSetPools = observer((props: SheetProps) => (
  <FlatList
    numColumns={2}
    data={poolLetters(props.competition.numGroups)}
    keyExtractor={(letter) => letter}
    renderItem={({ item }) => <PoolCell {...props} letter={item} />}
    contentContainerStyle={styles.list}
  />
));

const styles = StyleSheet.create({
  list: { padding: scale(11) },
  half: { width: '50%', padding: scale(5) },
  cell: {
    flexGrow: 1,
    gap: scale(10),
    minHeight: scale(112),
    padding: scale(10),
    borderWidth: 1,
    borderRadius: scale(12),
    borderColor: Colors.LIGHTGRAY,
  },
  current: { borderColor: Colors.GREEN, backgroundColor: Colors.GREEN },
  header: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'space-between' },
  teams: { flexDirection: 'row', flexWrap: 'wrap', gap: scale(3) },
  plus: {
    width: scale(AVATAR),
    height: scale(AVATAR),
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderStyle: 'dashed',
    borderRadius: scale(AVATAR / 2),
    borderColor: Colors.GRAY,
  },
});
