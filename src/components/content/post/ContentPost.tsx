import { observer } from 'mobx-react-lite';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { cardStyle, scale, Text } from '~/components/ui';
import type { Content } from '~/stores/content';
import { ContentAttachments } from '../ContentAttachments';
import { HtmlText } from '../HtmlText';
import { autoLinkBody } from '../linkedHtml';
import { MediaAttachments, photoIdsOf } from '../MediaAttachments';
import { Poll } from '../poll/Poll';
import { openPost, Panel } from './openPost';
import { PostActionBar } from './PostActionBar';
import { PostHeader } from './PostHeader';

interface Props {
  data: Content;
  /** Without it the whole body shows. */
  numberOfBodyLines?: number;
  alwaysShowChannelInfo?: boolean;
  hideMoreIcon?: boolean;
  shouldShowReaction?: boolean;
  shouldShowDiscuss?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** The full card of a post. */
export const ContentPost = observer(({ data, shouldShowReaction, shouldShowDiscuss, ...props }: Props) => (
  <View role="article" style={[cardStyle, props.style]}>
    <View style={styles.content}>
      <PostHeader
        post={data}
        alwaysShowChannelInfo={props.alwaysShowChannelInfo}
        hideMoreIcon={props.hideMoreIcon}
      />
      {data.title ? (
        <Text type="section" role="heading">
          {data.title}
        </Text>
      ) : null}
      {data.body ? (
        <HtmlText
          html={autoLinkBody(data)}
          briefModeNumberOfLines={props.numberOfBodyLines}
          fullModeTextOnPress={() => openPost(data, Panel.Comments)}
        />
      ) : null}
      {data.poll && <Poll content={data} poll={data.poll} />}
      <MediaAttachments ids={photoIdsOf(data)} />
      <ContentAttachments attachments={data.attachments} />
    </View>
    {(shouldShowReaction || shouldShowDiscuss) && (
      <PostActionBar
        post={data}
        shouldShowReaction={shouldShowReaction}
        shouldShowDiscuss={shouldShowDiscuss}
      />
    )}
  </View>
));

const styles = StyleSheet.create({ content: { gap: scale(10), padding: scale(14) } });
