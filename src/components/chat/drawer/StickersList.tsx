/*
 * Shows one category of stickers at a time, with a row of tabs to change it, and passes the tapped
 * sticker to the parent. The tabs are the general category followed by the sports that
 * sportsWithStickers finds in the artwork. The chosen tab is local state, and both the tab styling
 * and the grid derive from it. With nothing but the general category, no tabs are drawn.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Storage } from '~/common/storage';
import {
  Colors,
  scale,
  SideScroll,
  SPORT_ICON_MAP,
  Sticker,
  SvgIcon,
  Tappable,
  verticalScale,
} from '~/components/ui';
import { type StickerEntry, StickersByCategory } from '~/components/ui/artwork';
import stores from '~/stores';

interface Props {
  /** The stickers of this sport come first. */
  sportId?: number | null;
  onPress: (sticker: StickerEntry) => void;
}

const GENERAL = 'general';

/** The sports that have stickers: the chat's sport, then the user's own, then the others. */
function sportsWithStickers(sportId: number | null | undefined): string[] {
  const { sports } = Storage;
  // The loose comparison drops both null and undefined but would keep an id of 0.
  const first = [sportId, ...stores.states.user.sportIds].filter((id) => id != null);
  const ordered = [...sports.getSportsByIds(first), ...sports.getAll()];
  const keys = ordered.map((sport) => sport?.key).filter((key) => key !== undefined);
  // A Set keeps the place of the first occurrence, so a sport listed early is not moved by its
  // repeat in the full list: keys [c, e, c, a, c, e] become [c, e, a]. Sports without a sticker
  // category are then dropped, as a tab for them would have nothing to show.
  return [...new Set(keys)].filter((key) => StickersByCategory[key]);
}

/** All stickers, by sport. */
export const StickersList = observer(({ sportId, onPress }: Props) => {
  const own = Storage.sports.getSportById(sportId ?? 0)?.key;
  // This is just the starting tab: the chat's sport if it has stickers, otherwise the general one.
  // A sportId that changes while the list is mounted reorders the tabs but does not change the
  // chosen one.
  const [chosen, setChosen] = useState(own && StickersByCategory[own] ? own : GENERAL);
  const tabs = [GENERAL, ...sportsWithStickers(sportId)];
  // The assertion relies on chosen being GENERAL or a key already checked against
  // StickersByCategory, so the artwork must keep a category under GENERAL.
  const stickers = StickersByCategory[chosen]!.filter(({ hidden }) => !hidden);
  return (
    <View style={styles.pane}>
      {tabs.length > 1 && (
        <SideScroll role="tablist" style={styles.tabs}>
          {tabs.map((key) => (
            <Tappable
              key={key}
              role="tab"
              aria-selected={key === chosen}
              aria-label={key === GENERAL ? i18n.s('Chat:drawer.stickers') : i18n.s(`sports:${key}`)}
              onPress={() => setChosen(key)}
              style={[styles.tab, key === chosen && styles.chosen]}
            >
              <SvgIcon
                name={key === GENERAL ? 'ico-ree-stroke' : SPORT_ICON_MAP[key]}
                size={22}
                color={key === chosen ? Colors.BLUE : Colors.DARKGRAY}
              />
            </Tappable>
          ))}
        </SideScroll>
      )}
      <ScrollView contentContainerStyle={styles.grid}>
        {stickers.map((sticker) => (
          <Tappable
            key={sticker.key}
            aria-label={sticker.text}
            onPress={() => onPress(sticker)}
            style={styles.sticker}
          >
            <Sticker sticker={sticker.key} text={sticker.text} />
          </Tappable>
        ))}
      </ScrollView>
    </View>
  );
});

const styles = StyleSheet.create({
  pane: { flex: 1 },
  tabs: { flexGrow: 0, borderBottomWidth: 1, borderBottomColor: Colors.LIGHTERGRAY },
  tab: {
    width: scale(70),
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderBottomWidth: scale(3),
    borderBottomColor: Colors.TRANSPARENT,
  },
  chosen: { borderBottomColor: Colors.BLUE },
  grid: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    rowGap: verticalScale(8),
    paddingVertical: verticalScale(10),
    paddingHorizontal: scale(6),
  },
  // Five cells of 20% overflow by rounding on some phones, and the last would wrap.
  sticker: { width: '19.99%', aspectRatio: 1, padding: scale(2) },
});
