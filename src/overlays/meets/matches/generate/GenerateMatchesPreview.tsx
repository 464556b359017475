import { observer } from 'mobx-react-lite';
import { SectionList, StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { safeTopSpace, scale } from '~/common/scaling';
import { chunk } from '~/common/utilities';
import { SvgIcon, Text } from '~/components/ui';
import type { MeetMatch } from '~/stores/meets';
import { courtWord } from '../courts';
import { MatchPair } from '../grid/MatchPair';
import { groupByRound, roundName } from '../grid/rounds';
import { MeetMatchesLoading } from '../MeetMatchesLoading';
import type { GenerateMeetMatchesModel } from './GenerateMeetMatchesModel';

interface Props {
  model: GenerateMeetMatchesModel;
  /** Null while they load. */
  matches: readonly MeetMatch[] | null;
}

export const GenerateMatchesPreview = observer(({ model, matches }: Props) => {
  const { meet, warningText, sublocationsIdx } = model;
  const rounds = groupByRound(matches ?? []);
  const numRounds = matches ? rounds.length : model.rounds;
  const figures = [
    [i18n.s(model.isByTeams ? 'common:teams' : 'common:players'), model.selectedCount],
    [courtWord(meet, sublocationsIdx.length), sublocationsIdx.length],
    [i18n.s(numRounds === 1 ? 'matches:round' : 'matches:rounds'), numRounds],
    [i18n.s(matches?.length === 1 ? 'matches:match' : 'matches:matches'), matches?.length ?? '–'],
  ] as const;
  return (
    <View style={styles.backdrop}>
      <View style={styles.sheet}>
        <View style={styles.figures}>
          {figures.map(([label, value]) => (
            <View key={label} style={styles.fill}>
              <Text size={22} weight={800} align="center">
                {value}
              </Text>
              <Text type="note" align="center">
                {label}
              </Text>
            </View>
          ))}
        </View>
        {warningText && (
          <View style={styles.warning}>
            <SvgIcon name="ico-info" size={18} color={Colors.ORANGE} />
            <Text size={13} style={styles.fill}>
              {warningText}
            </Text>
          </View>
        )}
        {matches ? (
          <SectionList
            sections={rounds.map((each) => ({
              key: String(each.round),
              round: each.round,
              data: chunk(each.matches, 2),
            }))}
            keyExtractor={([first]) => first!.id}
            renderSectionHeader={({ section }) => (
              <Text size={14} weight={800} role="heading" color={Colors.DARKGRAY} style={styles.round}>
                {roundName(section.round)}
              </Text>
            )}
            renderItem={({ item, section }) => (
              <MatchPair
                meet={meet}
                matches={item}
                isFullWidth={section.data.flat().length === 1}
                isPreview
              />
            )}
            stickySectionHeadersEnabled={false}
            windowSize={5}
            tabIndex={0}
            style={styles.list}
          />
        ) : (
          <MeetMatchesLoading rounds={1} />
        )}
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  backdrop: { flex: 1, paddingTop: safeTopSpace + scale(40), backgroundColor: Colors.BLACK80 },
  sheet: {
    flex: 1,
    overflow: 'hidden',
    borderTopLeftRadius: scale(24),
    borderTopRightRadius: scale(24),
    backgroundColor: Colors.WHITE,
  },
  figures: { flexDirection: 'row', padding: scale(16) },
  fill: { flex: 1 },
  warning: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(10),
    paddingHorizontal: scale(16),
    paddingVertical: scale(10),
    backgroundColor: Colors.PALEYELLOW,
  },
  list: { backgroundColor: Colors.LIGHTBLUE },
  round: { paddingHorizontal: scale(16), paddingVertical: scale(8) },
});
