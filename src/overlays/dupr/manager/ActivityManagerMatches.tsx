import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { RadioGroup } from '~/components/forms';
import { SummaryMatchCard } from '~/components/matches/SummaryMatchCard';
import { Colors, EmptyState, FlashList, Images, scale, Text, Tick } from '~/components/ui';
import type { MatchSummary } from '~/stores/statistics';
import type { ActivityManagerModel } from './ActivityManagerModel';
import { ClubNote } from './ClubNote';
import { groupByError, MATCH_LISTS, type MatchList } from './matchLists';
import { OptionBox } from './OptionBox';
import { SubmissionFooter } from './SubmissionFooter';

/** A heading, or a line of two cards. */
type Row = { key: string; label?: string; description?: string; matches?: MatchSummary[] };

const inPairs = (group: string, matches: MatchSummary[]): Row[] =>
  matches.flatMap(({ id }, index) =>
    index % 2 ? [] : { key: `${group} ${id}`, matches: matches.slice(index, index + 2) },
  );

function rowsOf({ lists, eligibility }: ActivityManagerModel, list: MatchList): Row[] {
  if (!lists[list].length) return [];
  if (list === 'pending') return inPairs(list, lists.pending);
  if (list === 'submitted')
    return [
      { key: list, description: i18n.s('dupr:status.submitted.description') },
      ...inPairs(list, lists.submitted),
    ];
  return [...groupByError(lists.ineligible, eligibility ?? new Map())].flatMap(([code, matches]) => [
    {
      key: code,
      label: i18n.s(`dupr:status.ineligible.${code}`) || i18n.s('dupr:status.ineligible'),
      description: i18n.s(`dupr:status.ineligible.${code}.description`),
    },
    ...inPairs(code, matches),
  ]);
}

const Card = observer(
  ({
    model,
    match,
    isSelectable,
  }: {
    model: ActivityManagerModel;
    match: MatchSummary;
    isSelectable: boolean;
  }) => {
    const isSelected = isSelectable && model.selectedMatchIds.has(match.matchId);
    return (
      <View style={styles.cell}>
        <SummaryMatchCard
          match={match}
          {...(isSelectable && {
            role: 'checkbox',
            'aria-checked': isSelected,
            onPress: () => model.onSelectMatch(match.matchId),
          })}
          style={[styles.card, isSelected && styles.selected]}
        />
        {isSelected && <Tick size={18} style={styles.tick} />}
      </View>
    );
  },
);

export const ActivityManagerMatches = observer(({ model }: { model: ActivityManagerModel }) => {
  const [list, setList] = useState<MatchList>('pending');
  useEffect(() => model.preselect(), [model]);
  if (!model.matchSummaries?.length)
    return <EmptyState picture={Images.match()} title={i18n.s('MatchHistory:empty.title')} />;

  const isSelectable = list === 'pending';
  const renderRow = ({ item: { label, description, matches } }: { item: Row }) =>
    matches ? (
      <View style={styles.line}>
        {matches.map((match, index) => (
          <Card key={index} model={model} match={match} isSelectable={isSelectable} />
        ))}
      </View>
    ) : (
      <View style={styles.heading}>
        {label ? (
          <Text type="section" role="heading" color={Colors.DARKRED}>
            {label}
          </Text>
        ) : null}
        {description ? <Text type="note">{description}</Text> : null}
      </View>
    );

  return (
    <View style={styles.pane}>
      <RadioGroup
        label={i18n.s('matches:matches')}
        heading="none"
        look="tiles"
        options={MATCH_LISTS.map((value) => ({
          value,
          label: `${model.lists[value].length} ${i18n.s(`dupr:status.${value}`).toLowerCase()}`,
        }))}
        value={list}
        onChange={setList}
        renderOption={(choice) => (
          <OptionBox {...choice} color={choice.value === 'ineligible' ? Colors.DARKRED : undefined} />
        )}
        style={styles.boxes}
      />
      <FlashList
        key={list}
        data={rowsOf(model, list)}
        keyExtractor={({ key }) => key}
        getItemType={({ matches }) => (matches ? 'cards' : 'heading')}
        renderItem={renderRow}
        ListHeaderComponent={list === 'pending' ? <ClubNote model={model} /> : null}
        ListEmptyComponent={
          <Text size={13} weight={700} align="center" color={Colors.DARKRED} style={styles.none}>
            {i18n.s('dupr:no_matches')}
          </Text>
        }
        contentContainerStyle={styles.content}
      />
      {list === 'pending' && <SubmissionFooter model={model} />}
    </View>
  );
});

const styles = StyleSheet.create({
  pane: { flex: 1, backgroundColor: Colors.LIGHTBLUE },
  boxes: { margin: scale(12), marginBottom: scale(4) },
  content: { paddingBottom: scale(24) },
  heading: { paddingHorizontal: scale(16), paddingTop: scale(12), paddingBottom: scale(2) },
  line: { flexDirection: 'row', paddingHorizontal: scale(8) },
  cell: { width: '50%', paddingHorizontal: scale(4), paddingTop: scale(8) },
  card: {
    flexGrow: 1,
    width: '100%',
    borderWidth: 1.5,
    borderRightWidth: 1.5,
    borderBottomWidth: 1.5,
    borderColor: Colors.LIGHTGRAY,
    borderRadius: scale(12),
  },
  selected: { borderColor: Colors.BLUE },
  tick: { position: 'absolute', top: scale(2), right: 0, pointerEvents: 'none' },
  none: { margin: scale(24) },
});
