import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, scale, SvgIcon, Text, Touchable } from '~/components/ui';
import type { Content } from '~/stores/content';
import { ContentChannelAvatar, isChannelShown } from '../ContentChannelAvatar';
import { ageOf, authorOf } from './byline';
import { openPost, Panel } from './openPost';
import { PostTypeLabel } from './PostTypeLabel';

interface Props {
  post: Content;
  alwaysShowChannelInfo?: boolean;
  hideMoreIcon?: boolean;
}

/** Who posted, where and when. It opens the post's information and options. */
export const PostHeader = observer(({ post, alwaysShowChannelInfo, hideMoreIcon }: Props) => {
  const channel = post.sourceChannel;
  const hasChannel = channel && isChannelShown(channel, alwaysShowChannelInfo);
  return (
    <View style={styles.row}>
      <ContentChannelAvatar
        channel={channel}
        author={post.createdBy}
        forceShowChannel={alwaysShowChannelInfo}
      />
      <Touchable style={[styles.row, styles.fill]} onPress={() => openPost(post, Panel.Channel)}>
        <View style={styles.fill}>
          <Text type="item" numberOfLines={1}>
            {hasChannel ? channel.title : authorOf(post)}
          </Text>
          <Text type="note" numberOfLines={1}>
            {hasChannel ? `${authorOf(post)} · ${ageOf(post)}` : ageOf(post)}
          </Text>
          <PostTypeLabel type={post.type} />
        </View>
        {!hideMoreIcon && (
          <SvgIcon name="ico-more" size={20} color={Colors.DARKGRAY} label={i18n.s('common:post_info')} />
        )}
      </Touchable>
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: scale(12) },
  fill: { flex: 1 },
});
