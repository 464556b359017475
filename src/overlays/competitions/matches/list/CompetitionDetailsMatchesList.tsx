/*
 * Draws the matches of a competition as filter buttons, a notice until the start, and one
 * virtualised list. A MatchListModel holds the chosen filter and the open sections. A press on a
 * filter or a header changes that state, the model computes its rows again, and the observer
 * renders them. Headers, titles, cards and prompts to add a match share the flat list, and the
 * type of a row decides how it is drawn.
 */
import { observer } from 'mobx-react-lite';
import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import {
  Button,
  Colors,
  FlashList,
  Images,
  LinkButton,
  Notice,
  scale,
  SvgIcon,
  Text,
  Touchable,
} from '~/components/ui';
import stores from '~/stores';
import { CompetitionDetailMatchCard } from '../card/CompetitionDetailMatchCard';
import { EmptyNote } from '../EmptyNote';
import { addMatch } from '../links';
import type { MatchesPaneProps } from '../panes';
import { MatchListHeader } from './MatchListHeader';
import { MatchListModel, type MatchListRow } from './MatchListModel';
import { STAGE_KEYS } from './sections';

const showFAQs = () =>
  stores.services.navigation.post('/overlays/help/FAQ', { slug: 'competitions/round_robin_generation' });

/** Every match, in collapsible sections under a row of filters. */
export const CompetitionDetailsMatchesList = observer(
  ({ competition, isRefreshing, onRefresh }: MatchesPaneProps) => {
    // The model has to outlive a render, or each one would reset the filter and the open sections.
    // Another competition object gets a new model, which starts with the filter 'all' and its own
    // choice of open section.
    const model = useMemo(() => new MatchListModel(competition), [competition]);
    // Reading these during the render is what makes the observer follow them. The buttons compare
    // with activeFilter and not with chosenFilter, because a chosen personal filter may no longer
    // be on offer.
    const { rows, filters, activeFilter } = model;

    const renderRow = ({ item: row }: { item: MatchListRow }) => {
      if (row.type === 'match')
        return (
          <CompetitionDetailMatchCard competition={competition} match={row.match} disabled={row.disabled} />
        );
      if (row.type === 'header')
        return (
          <MatchListHeader
            competition={competition}
            model={model}
            section={row.section}
            isOpen={row.isOpen}
          />
        );
      if (row.type === 'title')
        return (
          <Text type="groupLabel" style={styles.title}>
            {row.text}
          </Text>
        );
      // The earlier returns leave only the type 'add', so row.stage can be read here.
      return (
        <View style={styles.add}>
          <SvgIcon name="ico-scoreboard" size={48} color={Colors.GRAY} />
          <Text type="note" align="center">
            {i18n.s(`matches:add_extra.${STAGE_KEYS[row.stage]}.desc`)}
          </Text>
          <Button
            size="xs"
            type="blue-stroke"
            label={i18n.s('matches:add_match')}
            onPress={() => addMatch(competition, row.stage)}
          />
        </View>
      );
    };

    // The key of the list is the active filter, so a change of filter mounts a new list that
    // starts at its top. Sticky indices are positions in rows and must come from the same array as
    // the data: an open section with 3 untitled cards, followed by another header, gives 0 and 4.
    // The item type lets the list reuse a view for a row of the same kind.
    return (
      <>
        <View style={styles.filters}>
          {filters.map((filter) => (
            <Touchable
              key={filter}
              aria-pressed={filter === activeFilter}
              style={styles.filter}
              onPress={() => (model.chosenFilter = filter)}
            >
              <Text
                size={13}
                weight={filter === activeFilter ? 800 : 600}
                color={filter === activeFilter ? Colors.BLUE : Colors.DARKGRAY}
              >
                {i18n.s(`CompetitionMatchesPane:${filter}`)}
              </Text>
            </Touchable>
          ))}
        </View>
        {!competition.hasStarted && (
          <Notice text={i18n.s('CompetitionMatchesPane:matches_preview_warning')} />
        )}
        <View style={styles.list}>
          <FlashList
            key={activeFilter}
            data={rows}
            renderItem={renderRow}
            keyExtractor={({ key }) => key}
            getItemType={({ type }) => type}
            stickyHeaderIndices={rows.flatMap(({ type }, index) => (type === 'header' ? [index] : []))}
            refreshing={isRefreshing}
            onRefresh={onRefresh}
            ListEmptyComponent={
              <EmptyNote
                picture={Images.match()}
                text={i18n.s('CompetitionMatchesPane:filter_matches_empty_state')}
              />
            }
            ListFooterComponent={
              <LinkButton
                label={i18n.s('CompetitionMatchesPane:about_match_generation')}
                color={Colors.DARKGRAY}
                size={12}
                style={styles.about}
                onPress={showFAQs}
              />
            }
          />
        </View>
      </>
    );
  },
);

const styles = StyleSheet.create({
  filters: { flexDirection: 'row', flexWrap: 'wrap', paddingHorizontal: scale(8), marginTop: scale(-4) },
  filter: { minHeight: 44, justifyContent: 'center', paddingHorizontal: scale(8) },
  list: { flex: 1, backgroundColor: Colors.WHITE },
  title: { paddingHorizontal: scale(16), paddingTop: scale(12), paddingBottom: scale(4) },
  add: { alignItems: 'center', gap: scale(8), padding: scale(16) },
  about: { alignSelf: 'center', marginTop: scale(12), marginBottom: scale(40) },
});
