import { ContentPrivacyLevel } from 'contract';
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { getMoment } from '~/common/time';
import { ChannelBadge } from '~/components/content/ContentChannelAvatar';
import { authorOf } from '~/components/content/post/byline';
import { PostTypeLabel } from '~/components/content/post/PostTypeLabel';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { Colors, type IconName, MenuRow, scale, SvgIcon, Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import {
  type Content,
  ContentOptionDescription,
  ContentPrivacyLevelDescriptor,
  getChannelRoute,
} from '~/stores/content';
import { POST_ACTIONS } from './postActions';

/** Where, by whom, for whom and when a post was written, and what the user can do with it. */
export const ChannelMetaDataPanel = observer(({ data }: { data: Content }) => {
  const level = data.privacyLevel ?? ContentPrivacyLevel.Public;
  const privacy = ContentPrivacyLevelDescriptor[level];
  return (
    <View>
      <ChannelRow post={data} />
      <Fact picture={<PlayerAvatar userId={data.createdBy} size={40} />} title={i18n.s('common:author')}>
        {authorOf(data)}
        <Text weight={500} color={Colors.DARKGRAY}>{` · ${i18n.s('common:owner')}`}</Text>
      </Fact>
      {privacy && (
        <Fact picture={<Disc icon={privacy.icon} />} title={i18n.s('common:post_privacy')}>
          {level === ContentPrivacyLevel.Public
            ? i18n.s('common:everyone_can_see')
            : i18n.s('common:only_who_can_see', { who: i18n.s(privacy.textKey).toLowerCase() })}
        </Fact>
      )}
      <Fact picture={<Disc icon="ico-timer" />} title={i18n.s('common:timestamp')}>
        {getMoment(data.createdAtDate).format(i18n.s('datetime:full_date_time'))}
      </Fact>
      <Text type="groupLabel" style={styles.options}>
        {i18n.s('common:Options')}
      </Text>
      {data.options.map((option) => {
        const { icon, textKey, textColor } = ContentOptionDescription[option];
        const run = () => void POST_ACTIONS[option](data);
        return (
          <MenuRow
            key={option}
            icon={icon}
            label={i18n.s(textKey)}
            color={textColor}
            hideArrow
            onPress={run}
          />
        );
      })}
    </View>
  );
});

const ChannelRow = observer(({ post: { sourceChannel: channel, type } }: { post: Content }) => {
  if (!channel) return null;
  const route = getChannelRoute(channel);
  return (
    <Touchable onPress={route ? () => stores.services.navigation.post(route) : undefined} style={styles.row}>
      <ChannelBadge channel={channel} size={40} />
      <View style={styles.words}>
        <Text type="item">{channel.title}</Text>
        <PostTypeLabel type={type} />
      </View>
      {route && <SvgIcon name="ico-arrow-right" size={18} color={Colors.DARKGRAY} />}
    </Touchable>
  );
});

const Fact = ({ picture, title, children }: { picture: ReactNode; title: string; children: ReactNode }) => (
  <View style={styles.row}>
    {picture}
    <View style={styles.words}>
      <Text type="groupLabel" size={10.5}>
        {title}
      </Text>
      <Text size={13.5}>{children}</Text>
    </View>
  </View>
);

const Disc = ({ icon }: { icon: IconName }) => (
  <View style={styles.disc}>
    <SvgIcon name={icon} size={18} color={Colors.DARKGRAY} />
  </View>
);

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(12),
    paddingVertical: scale(11),
    paddingHorizontal: scale(16),
    borderBottomWidth: 1,
    borderBottomColor: Colors.WHITEGRAY,
  },
  words: { flex: 1 },
  disc: {
    width: scale(40),
    height: scale(40),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: scale(20),
    backgroundColor: Colors.WHITEGRAY,
  },
  options: { marginTop: scale(28), marginBottom: scale(6), marginHorizontal: scale(16) },
});
