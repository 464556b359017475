/*
 * Draws one fact about a player's sport as a card: a label or badge, then the value, subtext and
 * note, as far as they are present. A fact with a uri opens it on tap, and the colours show which
 * line acts as the link.
 */
import { StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { DuprBadge } from '~/components/players/DuprBadge';
import type { SportFact } from '~/components/players/sportFacts';
import { cardStyle, Colors, scale, Text, Touchable, verticalScale } from '~/components/ui';
import stores from '~/stores';

export function SportFactTile({ fact: { key, label, value, subtext, note, uri } }: { fact: SportFact }) {
  // The label decides on the badge, the key on the wider offer layout; the two are tested
  // separately, so a tile can be either one alone.
  const isDupr = label === 'DUPR';
  const isOffer = key === 'dupr_connect';
  // Blue marks one line only. With a uri and no subtext the value turns blue; once there is a
  // subtext the value stays black.
  const isLink = uri && !subtext;
  // Without a uri there is no press handler. The value is dropped only when it is an empty string,
  // so a zero would still be shown.
  return (
    <Touchable
      onPress={uri ? () => stores.services.navigation.post(uri) : undefined}
      style={[cardStyle, styles.tile, isOffer && styles.offer]}
    >
      {isDupr ? (
        <DuprBadge style={[styles.badge, !isOffer && styles.centered]} />
      ) : (
        <Text size={11} align="center" color={Colors.DARKGRAY}>
          {label}
        </Text>
      )}
      {isOffer && <Text type="note">{i18n.s('dupr:tagline')}</Text>}
      {value !== '' && (
        <Text size={isDupr ? 15 : 13} weight={800} align="center" color={isLink ? Colors.BLUE : Colors.BLACK}>
          {value}
        </Text>
      )}
      {subtext && (
        <Text
          size={11}
          weight={isDupr ? 600 : 700}
          align="center"
          color={isDupr ? Colors.DARKGRAY : Colors.BLUE}
        >
          {subtext}
        </Text>
      )}
      {note && (
        <Text type="note" size={10} align="center" numberOfLines={2}>
          {note}
        </Text>
      )}
    </Touchable>
  );
}

/**
 * In the style list offer follows tile, so its flex of 2 wins: beside two plain tiles it takes 2
 * of 4 shares, half the row. The badge is positioned absolutely, 8 units above the card's top, and
 * takes no height from the text.
 */
const styles = StyleSheet.create({
  tile: {
    flex: 1,
    minHeight: scale(72),
    alignItems: 'center',
    justifyContent: 'center',
    paddingVertical: verticalScale(12),
    paddingHorizontal: scale(4),
  },
  offer: { flex: 2, alignItems: 'flex-start', paddingHorizontal: scale(14) },
  badge: { position: 'absolute', top: scale(-8) },
  centered: { alignSelf: 'center' },
});
