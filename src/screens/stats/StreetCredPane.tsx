import { ScrollView, View } from 'react-native';
import i18n from '~/common/i18n';
import { BaseStyles, MenuRow } from '~/components/ui';
import stores from '~/stores';
import { NavigationPushTypes } from '~/stores/navigation';
import { PaneNote } from './PaneNote';

const ENTRIES = [
  { textKey: 'stats:street_cred.leaderboard', uri: '/overlays/stats/street-cred/leaderboard' },
  { textKey: 'stats:street_cred.by_activity', uri: '/overlays/stats/street-cred/by-activity' },
  { textKey: 'stats:street_cred.by_category', uri: '/overlays/stats/street-cred/by-category' },
];

const open = (uri: string) =>
  stores.services.navigation.post(uri, null, undefined, NavigationPushTypes.REPLACE);

/** Leads to the three street-cred sheets. */
export const StreetCredPane = () => (
  <ScrollView>
    <View style={BaseStyles.mb8}>
      <PaneNote text={i18n.s('stats:street_cred.note')} />
    </View>
    {ENTRIES.map(({ textKey, uri }) => (
      <MenuRow key={uri} label={i18n.s(textKey)} onPress={() => open(uri)} />
    ))}
  </ScrollView>
);
