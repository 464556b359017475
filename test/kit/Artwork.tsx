/*
 * Shows the artwork of the app in one place, each picture above the key that code uses for it. The
 * sections go through the keys of `icons.json`, `StickersByKey` and `Images`, so a new entry
 * appears here without a change to this code. The full set of stickers has `autoplay` off, and the
 * short section before it compares a moving sticker, a still one and one whose key comes with a
 * text.
 */
import { StyleSheet, View } from 'react-native';
import type { IconName } from '~/common/colors';
import { Image, Images, scale, Sticker, SvgIcon, Text } from '~/components/ui';
import { StickersByKey } from '~/components/ui/artwork';
import icons from '../../assets/icons.json';
import { Section } from './Section';

/** Icons and pictures, labelled with their names in the code. */
export const Artwork = () => (
  <>
    <Section title="Icons" row>
      {(Object.keys(icons) as IconName[]).map((name) => (
        <View key={name} style={styles.item}>
          <SvgIcon name={name} />
          <Text size={9} weight={500} align="center">
            {name.replace('ico-', '')}
          </Text>
        </View>
      ))}
    </Section>
    <Section title="Stickers: they move, or stand, or are of a later version" row>
      <Sticker sticker="victory" style={styles.picture} />
      <Sticker sticker="victory" autoplay={false} style={styles.picture} />
      <Sticker sticker="of.tomorrow" text="♟️" style={styles.picture} />
    </Section>
    <Section title="Stickers" row>
      {Object.keys(StickersByKey).map((key) => (
        <View key={key} style={styles.item}>
          <Sticker sticker={key} autoplay={false} style={styles.picture} />
          <Text size={9} weight={500} align="center">
            {key}
          </Text>
        </View>
      ))}
    </Section>
    <Section title="Pictures" row>
      {Object.entries(Images).map(([key, source]) => (
        <View key={key} style={styles.item}>
          <Image source={source()} resizeMode="contain" loadingDisabled style={styles.picture} />
          <Text size={9} weight={500} align="center">
            {key}
          </Text>
        </View>
      ))}
    </Section>
  </>
);

/**
 * An item is 72 wide and a picture 64, both scaled, so a picture leaves 4 on either side and
 * longer names have a little more room.
 */
const styles = StyleSheet.create({
  item: { width: scale(72), alignItems: 'center', gap: scale(4) },
  picture: { width: scale(64), height: scale(64) },
});
