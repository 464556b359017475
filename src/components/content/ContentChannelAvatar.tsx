import { ContentChannelType } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { Colors, Image, scale, SvgIcon, Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import { type ContentChannel, getChannelRoute } from '~/stores/content';
import { discUrl } from '~/stores/media';

const { Group, Sport, SportRegion, Zumaro } = ContentChannelType;

const BLUE = { ground: Colors.BLUE, ink: Colors.BLUE };
const COLORS: Partial<Record<ContentChannelType, { ground: string; ink: string }>> = {
  [Group]: { ground: Colors.GREEN, ink: Colors.BLACK },
  [Sport]: { ground: Colors.YELLOW, ink: Colors.BLACK },
  [SportRegion]: { ground: Colors.ORANGE, ink: Colors.WHITE },
  [Zumaro]: { ground: Colors.YELLOW, ink: Colors.BLUE },
};

/** A club's or competition's own page already names the channel. */
export const isChannelShown = (channel: ContentChannel, isForced = false): boolean =>
  isForced || !channel.isCompetitionOrGroup;

/** The round picture or icon of a channel. */
export const ChannelBadge = observer(({ channel, size }: { channel: ContentChannel; size: number }) => {
  const { ground, ink } = COLORS[channel.type] ?? BLUE;
  const { icon, image } = channel.logoIcon;
  const region = channel.type === SportRegion ? channel.regionName : null;
  const disc = { width: scale(size), height: scale(size), borderRadius: scale(size / 2) };
  return (
    <View aria-hidden style={[styles.badge, disc, { backgroundColor: ground }]}>
      {region ? (
        <Text size={size * 0.2} numberOfLines={1} style={styles.region}>
          {region}
        </Text>
      ) : null}
      {image ? (
        <Image source={discUrl(image, size)} loadingDisabled containStyles={[styles.image, disc]} />
      ) : (
        <SvgIcon name={icon} size={size * (region ? 0.4 : 0.6)} color={ink} />
      )}
    </View>
  );
});

interface Props {
  channel?: ContentChannel;
  author: number;
  size?: number;
  forceShowChannel?: boolean;
}

/** The channel's badge with the author in its corner, or the author alone. */
export const ContentChannelAvatar = observer(({ channel, author, size = 40, forceShowChannel }: Props) => {
  if (!channel || !isChannelShown(channel, forceShowChannel))
    return <PlayerAvatar userId={author} size={size} />;
  const route = getChannelRoute(channel);
  const badge = <ChannelBadge channel={channel} size={size} />;
  return (
    <View>
      {route ? (
        <Touchable aria-label={channel.title} onPress={() => stores.services.navigation.post(route)}>
          {badge}
        </Touchable>
      ) : (
        badge
      )}
      <PlayerAvatar userId={author} size={size / 2} style={styles.author} />
    </View>
  );
});

const styles = StyleSheet.create({
  badge: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  region: { maxWidth: '85%' },
  image: { position: 'absolute' },
  author: {
    position: 'absolute',
    right: scale(-5),
    bottom: scale(-5),
    borderWidth: scale(1.5),
    borderRadius: scale(20),
    borderColor: Colors.WHITE,
  },
});
