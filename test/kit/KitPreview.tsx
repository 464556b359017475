import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Button, Colors, LANGUAGE_MAP, scale, Tabs, window } from '~/components/ui';
import { Artwork } from './Artwork';
import { Cards } from './Cards';
import { Choices } from './Choices';
import { Controls } from './Controls';
import { Dialogs } from './Dialogs';
import { Fields } from './Fields';
import { Forms } from './Forms';
import { Headers } from './Headers';
import { LongList } from './LongList';
import { States } from './States';
import { Widgets } from './Widgets';

const PAGES = {
  Controls,
  Choices,
  Fields,
  Forms,
  Headers,
  Dialogs,
  States,
  Cards,
  LongList,
  Artwork,
  Widgets,
};
type PageName = keyof typeof PAGES;
const names = Object.keys(PAGES) as PageName[];

i18n.init('en');

/** Every control of the UI kit in all its states, for developers: `npm run kit`. */
export function KitPreview() {
  const [language, setLanguage] = useState<keyof typeof LANGUAGE_MAP>('en');
  const [active, setActive] = useState<PageName>('Controls');
  const other = language === 'en' ? 'vi' : 'en';
  const Page = PAGES[active];
  const content = <Page />;
  return (
    <View style={styles.ground}>
      {/* Texts are looked up at render time, so a language change remounts every view. */}
      <View key={language} style={styles.column}>
        <View style={styles.top}>
          <Tabs tabs={names.map((key) => ({ key, label: key }))} active={active} onSelect={setActive} />
          <Button
            size="xs"
            type="blue-stroke"
            label={LANGUAGE_MAP[other]}
            style={styles.language}
            onPress={() => {
              i18n.init(other);
              setLanguage(other);
            }}
          />
        </View>
        {active === 'LongList' ? (
          content
        ) : (
          <ScrollView contentContainerStyle={styles.page}>{content}</ScrollView>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  ground: { flex: 1, alignItems: 'center', backgroundColor: Colors.PALEYELLOW },
  column: { flex: 1, width: window.width, backgroundColor: Colors.LIGHTBLUE },
  top: { flexDirection: 'row', alignItems: 'center', backgroundColor: Colors.WHITE },
  language: { marginHorizontal: scale(8) },
  page: { padding: scale(16), gap: scale(24) },
});
