/*
 * Lets the user pick people into a working copy, which reaches the draft when Done is pressed.
 * `candidates` supplies the ids, the search text and the load state, and `selection` holds the
 * choice. Below the strip and the search field, one area switches between loading rows, search
 * results and the grid. The page calls `candidates.load` just for a retry, so the first load has
 * to be started by its owner.
 */
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { LoadingRows } from '~/components/loading/LoadingRows';
import { Colors, FailedLine, Header, scale, SearchField, Text } from '~/components/ui';
import { TileGrid } from '~/components/ui/lists/TileGrid';
import stores from '~/stores';
import { CandidateSearchResults } from './CandidateSearchResults';
import type { ClubCandidates } from './ClubCandidates';

interface Props {
  title: string;
  /** Replaces the strip of chosen people while nobody is chosen. */
  emptyText: string;
  candidates: ClubCandidates;
  /** A working copy of the chosen people by user id. `apply` writes it to the draft. */
  selection: { roles: { keys(): Iterable<number> }; isChanged: boolean; apply(): void };
  /**
   * Draws the cells of both the strip and the grid, so a chosen person can be on the page twice.
   */
  renderCell: (userId: number) => ReactNode;
  /** A search result was pressed. */
  onPress: (userId: number) => void;
  /**
   * Runs after `apply` on Done. On the way back it runs without `apply`, which is what discards
   * the changes.
   */
  onClose: () => unknown;
  /** The sheet that sets a person's roles. */
  children: ReactNode;
}

const heading = (title: string) => (
  <Text type="groupLabel" role="heading" style={styles.heading}>
    {title}
  </Text>
);

/**
 * Used as the grid's footer once loading has succeeded and there are no plain members. A club with
 * two admins and no members shows the admins and then this text.
 */
const noMembers = () => (
  <Text type="note" align="center" style={styles.message}>
    {i18n.s('UpsertScheduleParticipantsOverlay:empty_members')}
  </Text>
);

/** The page that picks the people of a draft meet or schedule from its club. */
export const ClubPeoplePicker = observer((props: Props) => {
  const { candidates, selection, renderCell, onClose } = props;
  // `foundIds` is not read here because it filters the names on every read. The search branches
  // below read it when there is a search text.
  const { search, adminIds, memberIds, ownIds, state } = candidates;
  // FlatList needs an array, and `keys()` promises no more than an iterable. The strip keeps the
  // order in which the keys come.
  const chosenIds = [...selection.roles.keys()];

  // Undefined after a failure too. The places that use it then stay empty, and the line with the
  // retry button tells the user what happened.
  const loading = state === 'loading' ? <LoadingRows /> : undefined;
  const done = () => {
    selection.apply();
    onClose();
  };
  // Changes live in the working copy, so closing without `apply` is enough to drop them. Without
  // changes there is nothing to ask. If the user declines to discard, the page stays open with the
  // selection intact.
  const back = () => {
    if (!selection.isChanged) return void onClose();
    stores.services.app.ui.confirm({
      title: i18n.s('UpsertScheduleParticipantsOverlay:discard_warning'),
      no: i18n.s('UpsertScheduleParticipantsOverlay:select_again'),
      yes: i18n.s('common:discard'),
      onConfirm: onClose,
    });
  };

  // The order of the branches below matters. Matches show at once, even during loading. No matches
  // before the state is `loaded` gives the loading rows or, after a failure, nothing, since the
  // person may still be in the club. No matches once it is `loaded` gives the invitation, and an
  // empty search gives the grid. Without a club, the grid has a single section with the user's own
  // id.
  return (
    <View style={styles.page}>
      <Header
        shadowless
        title={props.title}
        left={{ icon: 'ico-long-left-arrow', label: i18n.s('kit:back'), onPress: back }}
        right={{ text: i18n.s('common:done'), textColor: Colors.BLUE, onPress: done }}
      />
      <View style={styles.strip}>
        {chosenIds.length ? (
          <FlatList
            horizontal
            data={chosenIds}
            keyExtractor={String}
            keyboardShouldPersistTaps="handled"
            showsHorizontalScrollIndicator={false}
            contentContainerStyle={styles.chosen}
            renderItem={({ item }) => <View style={styles.cell}>{renderCell(item)}</View>}
          />
        ) : (
          <Text type="note" align="center">
            {props.emptyText}
          </Text>
        )}
      </View>
      <View style={styles.search}>
        <SearchField
          value={search}
          placeholder={`${i18n.s('common:search')}…`}
          onChange={(text) => (candidates.search = text)}
        />
      </View>
      {state === 'failed' && <FailedLine text={i18n.s('kit:more_failed')} onRetry={candidates.load} />}
      {search && state !== 'loaded' && !candidates.foundIds.length ? (
        loading
      ) : search ? (
        <CandidateSearchResults search={search} userIds={candidates.foundIds} onPress={props.onPress} />
      ) : (
        <TileGrid
          columns={4}
          sections={
            ownIds.length
              ? [{ key: 'own', items: ownIds }]
              : [
                  { key: 'admins', header: heading(i18n.s('groups:admins')), items: adminIds },
                  { key: 'members', header: heading(i18n.s('groups:members')), items: memberIds },
                ]
          }
          keyOf={(userId) => userId}
          renderTile={renderCell}
          footer={memberIds.length || ownIds.length ? undefined : state === 'loaded' ? noMembers() : loading}
        />
      )}
      {props.children}
    </View>
  );
});

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  strip: {
    height: scale(110),
    justifyContent: 'center',
    borderBottomWidth: 1,
    borderBottomColor: Colors.WHITEGRAY,
  },
  chosen: { paddingHorizontal: scale(12), paddingTop: scale(4) },
  cell: { width: scale(82) },
  search: { marginHorizontal: scale(16), marginVertical: scale(10) },
  heading: { paddingHorizontal: scale(16), paddingVertical: scale(8), backgroundColor: Colors.WHITE },
  message: { padding: scale(16) },
});
