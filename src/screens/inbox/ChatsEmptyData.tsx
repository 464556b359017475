import { observer } from 'mobx-react-lite';
import i18n from '~/common/i18n';
import { EmptyState, Images } from '~/components/ui';
import stores from '~/stores';
import { FilterOptions } from './channels/FilterOptions';

const { Activity, All, Group, Unread } = FilterOptions;

interface Words {
  title: string;
  /** A button to the page where such chats start. */
  way?: { label: string; address: string };
}

const MEETS = { label: 'common:find_activities', address: '/overlays/discover/meets' };
const CLUBS = { label: 'common:find_groups', address: '/overlays/discover/clubs' };

const WORDS = new Map<FilterOptions, Words>([
  [All, { title: 'ChatsEmptyDataComponent:no_chats.all' }],
  [Unread, { title: 'ChatsEmptyDataComponent:no_chats.unread' }],
  [Group, { title: 'ChatsEmptyDataComponent:no_groups', way: CLUBS }],
  [Activity, { title: 'ChatsEmptyDataComponent:no_activities', way: MEETS }],
]);
const OTHERS: Words = { title: 'ChatsEmptyDataComponent:no_chats.filters' };

/** The empty state of the inbox, by filter. */
export const ChatsEmptyData = observer(({ filterActive }: { filterActive: FilterOptions }) => {
  const { title, way } = WORDS.get(filterActive) ?? OTHERS;
  return (
    <EmptyState
      picture={Images.mailbox()}
      pictureWidth={100}
      title={i18n.s(title)}
      action={
        way && {
          label: i18n.s(way.label),
          onPress: () => void stores.services.navigation.post(way.address),
        }
      }
    />
  );
});
