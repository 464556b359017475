/*
 * Draws one search result as a row: a picture on the left, then the name, an optional lock, a
 * subtitle and a tag. The wording and the target come from describeResult, while the picture is
 * chosen here by the result's type. A tap posts the target with its data to the navigation.
 */
import { SearchReferenceType } from 'contract';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { GroupAvatar } from '~/components/clubs/GroupAvatar';
import { DateBox } from '~/components/dates/DateBox';
import { Initial } from '~/components/players/Initial';
import { Colors, type IconName, Image, scale, SvgIcon, Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import type { SearchResult } from '~/stores/search';
import { describeResult } from './describeResult';

const { Coach, Community, Competition, Group, Meet, Player } = SearchReferenceType;

/**
 * Partial because groups and players return their own pictures before an icon is looked up.
 */
const ICONS: Partial<Record<SearchReferenceType, IconName>> = {
  [Community]: 'ico-home',
  [Competition]: 'ico-trophy',
  [Coach]: 'ico-whistle',
  [Meet]: 'ico-schedule',
};

function Picture({ result }: { result: SearchResult }) {
  const { community, imageUrl, name, referenceType: type, sportId, timestamp } = result;
  // A meet without a timestamp has no date to show and falls through to its icon at the end.
  if (type === Meet && timestamp) return <DateBox datetime={timestamp} timezone={community?.timezone} />;
  if (type === Group) return <GroupAvatar imageUrl={imageUrl} sportId={sportId} />;
  // The initial lies underneath and the image fills the disc above it, so a player without an
  // image, or with one still loading, shows the initial.
  if (type === Player)
    return (
      <View aria-hidden style={[styles.disc, styles.player]}>
        <Initial name={name} size={20} />
        {imageUrl && <Image source={imageUrl} loadingDisabled containStyles={StyleSheet.absoluteFill} />}
      </View>
    );
  return (
    <View style={[styles.disc, styles.ring]}>
      <SvgIcon name={ICONS[type]} size={20} />
    </View>
  );
}

export function SearchResultRow({ result }: { result: SearchResult }) {
  // The data goes along with the uri on a tap; for results that can be private it carries the
  // access token, and for others it is undefined.
  const { data, hasLock, subtitle, tag, uri } = describeResult(result);
  const { community, name, referenceType } = result;
  // A community's name is taken from its community record, other names from the result itself. The
  // subtitle is compared with an empty string because it is always a string, and an empty one
  // should take up no line.
  return (
    <Touchable onPress={() => stores.services.navigation.post(uri, data)} style={styles.row}>
      <View style={styles.picture}>
        <Picture result={result} />
      </View>
      <View style={styles.content}>
        <View style={styles.texts}>
          <View style={styles.title}>
            <Text type="item" size={14} numberOfLines={2} style={styles.name}>
              {referenceType === Community ? community?.name : name}
            </Text>
            {hasLock && <SvgIcon name="ico-lock" size={12} color={Colors.BLUE} />}
          </View>
          {subtitle !== '' && (
            <Text type="note" numberOfLines={1}>
              {subtitle}
            </Text>
          )}
        </View>
        {tag && (
          <Text size={8} weight={700} uppercase color={Colors.DARKGRAY} style={styles.tag}>
            {i18n.s(tag)}
          </Text>
        )}
      </View>
    </Touchable>
  );
}

/**
 * The radius of 24 is half of the disc's 48, which makes a circle, and the hidden overflow clips a
 * player's image to it. The name may shrink so that a long one leaves room for the lock.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: scale(12), paddingLeft: scale(16) },
  picture: { width: scale(48), alignItems: 'center' },
  disc: {
    width: scale(48),
    height: scale(48),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: scale(24),
    overflow: 'hidden',
  },
  player: { backgroundColor: Colors.BLUE },
  ring: { borderWidth: 1, borderColor: Colors.LIGHTGRAY },
  content: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(8),
    minHeight: scale(66),
    paddingVertical: scale(6),
    paddingRight: scale(16),
    borderBottomWidth: 1,
    borderBottomColor: Colors.WHITEGRAY,
  },
  texts: { flex: 1 },
  title: { flexDirection: 'row', alignItems: 'center', gap: scale(5) },
  name: { flexShrink: 1 },
  tag: {
    paddingHorizontal: scale(6),
    paddingVertical: scale(2),
    borderWidth: 1,
    borderRadius: scale(8),
    borderColor: Colors.LIGHTGRAY,
  },
});
