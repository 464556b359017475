import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { HtmlText } from '~/components/content/HtmlText';
import { autoLinkBody } from '~/components/content/linkedHtml';
import { MediaAttachments, photoIdsOf } from '~/components/content/MediaAttachments';
import { ageOf, authorOf } from '~/components/content/post/byline';
import { openPost, Panel } from '~/components/content/post/openPost';
import { Reaction } from '~/components/content/reactions/Reaction';
import { ReactionStack } from '~/components/content/reactions/ReactionStack';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { Colors, scale, Text, Touchable } from '~/components/ui';
import { copyText } from '~/platform/clipboard';
import stores from '~/stores';
import { type Content, ContentOptions } from '~/stores/content';
import { POST_ACTIONS } from './postActions';

interface Props {
  data: Content;
  onDidDeleteComment: () => void;
}

const BODY_LINES = 8;

/** One comment. A long press, or a press on the name line, offers to copy, report or delete it. */
export const CommentContent = observer(({ data, onDidDeleteComment }: Props) => {
  const { app, content } = stores.services;
  const [isDeleting, setDeleting] = useState(false);

  const copy = async () => {
    await copyText(data.body);
    app.ui.indicate(i18n.s('common:copied'));
  };

  const remove = async () => {
    setDeleting(true);
    const { isSuccess } = await content.deleteContent(data.contentId);
    setDeleting(false);
    if (isSuccess) onDidDeleteComment();
  };

  const showMenu = () => {
    if (isDeleting) return;
    const isOwn = data.createdBy === stores.states.user.userId;
    const mayDo = (option: ContentOptions) => data.options.includes(option);
    app.ui.showActionSheet({
      title: i18n.s(isOwn ? 'common:yours_comment' : 'common:more'),
      options: [
        { text: i18n.s('common:copy'), action: copy },
        ...(mayDo(ContentOptions.Report)
          ? [
              {
                text: i18n.s('common:report_comment'),
                textColor: Colors.RED,
                action: () => POST_ACTIONS[ContentOptions.Report](data),
              },
            ]
          : []),
        ...(mayDo(ContentOptions.Delete)
          ? [{ text: i18n.s('common:delete_comment'), textColor: Colors.RED, action: remove }]
          : []),
      ],
    });
  };

  return (
    <Pressable
      accessible={false}
      tabIndex={-1}
      onLongPress={showMenu}
      style={[styles.row, isDeleting && styles.deleting]}
    >
      <PlayerAvatar userId={data.createdBy} size={36} />
      <View style={styles.column}>
        <Touchable onPress={showMenu} onLongPress={showMenu} style={styles.byline}>
          <Text type="note" numberOfLines={1}>
            <Text size={13} weight={700}>
              {authorOf(data)}
            </Text>
            {` · ${ageOf(data)}`}
          </Text>
        </Touchable>
        {data.body ? (
          <HtmlText html={autoLinkBody(data)} briefModeNumberOfLines={BODY_LINES} onLongPress={showMenu} />
        ) : null}
        <MediaAttachments ids={photoIdsOf(data)} baseSize={35} />
        <View style={styles.reactions}>
          <Reaction
            selected={data.userReaction}
            setSelected={(reaction) => content.reactToContent(data, reaction)}
            hideDescription
            showOuterCircleOnEmptyState
          />
          <ReactionStack
            reactions={data.reactions}
            onPress={() => openPost(data, Panel.Reactions, { visiblePanels: [Panel.Reactions] })}
          />
        </View>
      </View>
    </Pressable>
  );
});

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: scale(10),
    paddingTop: scale(12),
    paddingHorizontal: scale(16),
  },
  deleting: { opacity: 0.5, pointerEvents: 'none' },
  column: { flex: 1, gap: scale(2) },
  byline: { alignSelf: 'flex-start', maxWidth: '100%' },
  reactions: {
    flexDirection: 'row',
    alignItems: 'center',
    marginLeft: scale(-10),
    marginVertical: scale(-6),
  },
});
