/*
 * Asks the user to update and opens the store page on a press. It reads no store, because the
 * model decides whether it shows, and it has no dismiss link, unlike the kudos banners.
 */
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { Button, Sticker, Text } from '~/components/ui';
import { openStorePage } from '~/platform/store-page';
import { BannerActions, BannerCard } from '~/components/banners/BannerCard';

/** Stays until the app is updated. */
export const UpgradeAppBanner = () => (
  <BannerCard style={styles.card}>
    <View style={styles.words}>
      <Text type="item">{i18n.s('common:update_app.title')}</Text>
      <Text type="note" color={Colors.BLACK}>
        {i18n.s('common:update_app.description')}
      </Text>
    </View>
    <View style={styles.disc}>
      <Sticker sticker="victory" style={styles.sticker} />
    </View>
    <BannerActions>
      <Button size="xs" label={i18n.s('UpgradeAppOverlay:update')} onPress={() => void openStorePage()} />
    </BannerActions>
  </BannerCard>
);

/**
 * The disc is out of the layout flow, so the words are limited to 66% to keep clear of it. Its
 * radius of 37 is half its size of 74, which makes it round, and the sticker of 56 leaves 9 on
 * each side.
 */
const styles = StyleSheet.create({
  card: { backgroundColor: Colors.YELLOW },
  words: { maxWidth: '66%' },
  disc: {
    position: 'absolute',
    right: scale(14),
    top: scale(16),
    width: scale(74),
    height: scale(74),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: scale(37),
    backgroundColor: Colors.WHITE,
  },
  sticker: { width: scale(56), height: scale(56) },
});
