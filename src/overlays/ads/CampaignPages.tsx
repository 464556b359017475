/*
 * Shows one campaign picture at a time in a pager, with a tab for each picture below it. Pager and
 * tabs share one selected id: both set it through `select`, and both take their highlighted page
 * from `active`. The picture size is worked out from the measured height of the pager's area.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { scale, verticalScale, window } from '~/common/scaling';
import { Colors, Image, Tappable, Text } from '~/components/ui';
import { Pager } from '~/components/ui/tabs/Pager';
import type { AdAsset } from '~/stores/ads';

/**
 * Width divided by height.
 */
const PAGE_RATIO = 130 / 233;

/** The pictures of a campaign side by side, over a strip of their names. */
export const CampaignPages = observer(({ pages }: { pages: readonly AdAsset[] }) => {
  const [selectedId, select] = useState<string>();
  // Stays 0 until the first layout is reported, so the pictures have no size before that.
  const [height, setHeight] = useState(0);
  // Falls back to the first page before any selection, and also when the selected page is no
  // longer in the list. It is undefined only for an empty list.
  const active = pages.find(({ id }) => id === selectedId) ?? pages[0];
  if (!active) return <View style={styles.pages} />;

  // The tighter limit wins. A height of 466 allows a width of 260. In a window 330 wide the other
  // limit is 300, so 260 is used; in one 220 wide it is 200, and the picture becomes about 358
  // high.
  const width = Math.min(window.width / 1.1, height * PAGE_RATIO);
  const renderPage = (pageId: string) => {
    const page = pages.find(({ id }) => id === pageId)!;
    return (
      <View style={styles.page}>
        <Image
          source={page.imageUrl}
          accessibilityLabel={page.caption ?? undefined}
          resizeMode="contain"
          style={[styles.picture, { width, height: width / PAGE_RATIO }]}
        />
      </View>
    );
  };
  return (
    <>
      <View style={styles.pages} onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}>
        <Pager
          keys={pages.map(({ id }) => id)}
          active={active.id}
          onSelect={select}
          renderPane={renderPage}
        />
      </View>
      <View role="tablist" style={styles.strip}>
        {pages.map((page) => (
          <Tappable
            key={page.id}
            role="tab"
            aria-selected={page === active}
            style={[styles.tab, page !== active && styles.inactive]}
            onPress={() => select(page.id)}
          >
            <Text size={13} weight={700} align="center" color={Colors.WHITE} numberOfLines={2}>
              {page.caption}
            </Text>
            <View style={[styles.dot, page === active && styles.activeDot]} />
          </Tappable>
        ))}
      </View>
    </>
  );
});

/**
 * Every tab has a dot and only its colour changes, so the names do not move when another page is
 * selected.
 */
const styles = StyleSheet.create({
  pages: { flex: 1 },
  page: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  picture: { borderRadius: scale(16) },
  strip: { flexDirection: 'row', paddingHorizontal: scale(16), paddingTop: verticalScale(6) },
  tab: { flex: 1, minHeight: 44, alignItems: 'center', justifyContent: 'center', gap: scale(5) },
  // Any fainter and the names fall below the contrast that text needs.
  inactive: { opacity: 0.6 },
  dot: { width: scale(5), height: scale(5), borderRadius: scale(3) },
  activeDot: { backgroundColor: Colors.WHITE },
});
