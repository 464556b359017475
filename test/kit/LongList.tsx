import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { type Page, PagedList } from '~/common/paging';
import {
  BaseStyles,
  Colors,
  EmptyState,
  Images,
  PagedListView,
  scale,
  SearchField,
  Text,
} from '~/components/ui';

const ROWS = 2000;
const all = Array.from({ length: ROWS }, (_, index) => ({ id: index, name: `Player ${index + 1}` }));

const load = async ({ offset, limit, search }: Page) =>
  search === 'offline' ? null : all.filter(({ name }) => name.includes(search)).slice(offset, offset + limit);

const Row = ({ name }: { name: string }) => (
  <View style={styles.row}>
    <Text type="item">{name}</Text>
  </View>
);

/** Two thousand rows, all at once. A search for "offline" fails; for other words it finds nobody. */
export function LongList() {
  const [players] = useState(() => new PagedList({ load, keyOf: ({ id }) => id, pageSize: ROWS }));
  const [search, setSearch] = useState('');
  useEffect(() => void players.load(), [players]);
  return (
    <View style={styles.page}>
      <View style={BaseStyles.p8}>
        <SearchField
          value={search}
          onChange={(text) => {
            setSearch(text);
            players.search(text);
          }}
        />
      </View>
      <PagedListView
        list={players}
        renderItem={({ name }) => <Row name={name} />}
        empty={<EmptyState picture={Images.noResults()} title={i18n.s('common:search')} />}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  row: {
    minHeight: scale(56),
    justifyContent: 'center',
    paddingHorizontal: scale(16),
    borderBottomWidth: 1,
    borderBottomColor: Colors.WHITEGRAY,
  },
});
