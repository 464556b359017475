/*
 * Draws the competition search pane: a sports chip, a row of tabs and a list of cards. The model
 * from usePane owns the loader and the selected tab. LoaderPane switches between the skeleton and
 * the list by the loader's state, and the cards come from the model's filtered list. A tab press
 * goes to the model, which changes that list, and the observer wrapper draws the pane again.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { LoaderPane } from '~/components/loading';
import { EmptyState, FailedLine, FlashList, Images, scale, Tabs } from '~/components/ui';
import stores from '~/stores';
import type { Competition } from '~/stores/competitions';
import { FilterBar, SportsChip } from '../FilterBar';
import { SearchLoading } from '../SearchLoading';
import { type PaneProps, usePane } from '../usePane';
import { CompetitionCardComponent } from './CompetitionCardComponent';
import { SearchCompetitionsModel, TABS } from './SearchCompetitionsModel';

/**
 * With isFiltered set, competitions exist but the selected tab keeps none of them, so the text
 * blames the filter and offers no action.
 */
const SearchCompetitionsEmpty = observer(({ isFiltered }: { isFiltered: boolean }) => {
  const picture = Images.competitionTrophy();
  if (isFiltered)
    return <EmptyState picture={picture} title={i18n.s('search:no_filter_competitions_text')} />;
  // A user without a competitive sport still gets the title and body, but no button to the
  // creation overlay.
  const canCreate = stores.states.user.competitiveSports.length > 0;
  const onPress = () => stores.services.navigation.post('/overlays/competitions/create-competition');
  return (
    <EmptyState
      picture={picture}
      title={i18n.s('search:empty_competitions_title')}
      text={i18n.s('search:empty_competitions_body')}
      action={canCreate ? { label: i18n.s('common:get_started'), onPress } : undefined}
    />
  );
});

/**
 * Being declared outside the component, this function keeps its identity between renders of the
 * pane. It passes just the id to the card, not the competition itself.
 */
const renderCard = ({ item }: { item: Competition }) => (
  <CompetitionCardComponent competitionId={item.id} style={styles.card} />
);

export const SearchCompetitions = observer(({ visit }: PaneProps) => {
  const model = usePane(() => new SearchCompetitionsModel(), visit);
  // The list's key joins the filter key and the tab, so changing either mounts a new list that
  // starts at the top. The loader's own value serves to tell an empty result from an empty tab: 5
  // competitions with none started make isFiltered true under happening_now.
  const { loader } = model;
  return (
    <>
      <FilterBar>
        <SportsChip />
      </FilterBar>
      <Tabs
        tabs={TABS.map(({ key, title }) => ({ key, label: i18n.s(title) }))}
        active={model.tabActive}
        onSelect={model.onChangeTab}
      />
      <LoaderPane loader={loader} skeleton={<SearchLoading hasBanner />}>
        {(competitions) => (
          <FlashList
            key={`${model.filterKey} ${model.tabActive}`}
            data={model.filterCompetitions}
            renderItem={renderCard}
            keyExtractor={({ id }) => id}
            maxItemsInRecyclePool={1}
            onRefresh={model.onRefresh}
            refreshing={loader.isRefreshing}
            keyboardDismissMode="on-drag"
            contentContainerStyle={styles.list}
            ListEmptyComponent={<SearchCompetitionsEmpty isFiltered={competitions.length > 0} />}
            ListFooterComponent={
              loader.hasFailed ? <FailedLine text={i18n.s('kit:more_failed')} onRetry={loader.load} /> : null
            }
          />
        )}
      </LoaderPane>
    </>
  );
});

const styles = StyleSheet.create({
  list: { paddingTop: scale(10) },
  card: { marginHorizontal: scale(12), marginBottom: scale(12) },
});
