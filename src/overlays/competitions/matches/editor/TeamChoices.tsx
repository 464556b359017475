import { observer } from 'mobx-react-lite';
import { compareNames } from '~/common/utilities';
import { StyleSheet, View } from 'react-native';
import { TeamAvatar } from '~/components/competitions/TeamAvatar';
import { Colors, scale, Tappable, Text } from '~/components/ui';
import type { Competition } from '~/stores/competitions';
import { teamName } from '../card/sides';

interface Props {
  competition: Competition;
  title: string;
  selectedId: string | null;
  onSelect: (teamId: string) => void;
}

/** The confirmed teams by name, to choose one side of a match from. */
export const TeamChoices = observer(({ competition, title, selectedId, onSelect }: Props) => {
  const choices = competition.confirmedTeams
    .map((team) => ({ team, name: teamName(competition, team) }))
    .sort((a, b) => Number(!a.name) - Number(!b.name) || compareNames(a.name, b.name));
  return (
    <View role="group" aria-label={title} style={styles.side}>
      <Text type="section" role="heading">
        {title}
      </Text>
      <View style={styles.grid}>
        {choices.map(({ team, name }) => {
          const isSelected = team.id === selectedId;
          return (
            <Tappable
              key={team.id}
              role="checkbox"
              aria-checked={isSelected}
              style={[styles.cell, isSelected && styles.selected]}
              onPress={() => onSelect(team.id)}
            >
              <TeamAvatar competition={competition} team={team} size={40} />
              <Text
                size={10.5}
                align="center"
                numberOfLines={2}
                keepsSize
                color={isSelected ? Colors.BLUE : Colors.BLACK}
              >
                {name}
              </Text>
            </Tappable>
          );
        })}
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  side: { gap: scale(8), marginTop: scale(16) },
  grid: { flexDirection: 'row', flexWrap: 'wrap' },
  cell: {
    // Not 20%: phones may round five of them up to more than the row.
    width: '19.9%',
    alignItems: 'center',
    gap: scale(4),
    paddingVertical: scale(6),
    borderWidth: 2,
    borderRadius: scale(12),
    borderColor: Colors.TRANSPARENT,
  },
  selected: { borderColor: Colors.BLUE, backgroundColor: Colors.LIGHTBLUE },
});
