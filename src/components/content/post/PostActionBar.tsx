import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, scale, SvgIcon, Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import type { Content } from '~/stores/content';
import { AvatarStack } from '../AvatarStack';
import { Reaction } from '../reactions/Reaction';
import { ReactionStack } from '../reactions/ReactionStack';
import { openPost, Panel } from './openPost';

interface Props {
  post: Content;
  shouldShowReaction?: boolean;
  shouldShowDiscuss?: boolean;
}

/** The footer of a post card: reactions on the left, comments on the right. */
export const PostActionBar = observer(({ post, shouldShowReaction, shouldShowDiscuss }: Props) => {
  const haveOthersReacted = post.otherReactions.length > 0;
  const count = post.numberOfComments;
  return (
    <View style={styles.bar}>
      {shouldShowReaction && (
        <Reaction
          selected={post.userReaction}
          setSelected={(reaction) => stores.services.content.reactToContent(post, reaction)}
          hideDescription={haveOthersReacted}
        />
      )}
      {shouldShowReaction && haveOthersReacted && (
        <>
          <View style={styles.divider} />
          <ReactionStack reactions={post.reactions} onPress={() => openPost(post, Panel.Reactions)} />
        </>
      )}
      {shouldShowDiscuss && (
        <Touchable style={styles.discuss} onPress={() => openPost(post, Panel.Comments)}>
          {count > 0 ? (
            <AvatarStack
              ids={post.stats.childrenUserIds}
              size={20}
              suffixText={i18n.s('common:x_comments', { x: count })}
            />
          ) : (
            <>
              <SvgIcon name="ico-discuss" size={18} color={Colors.DARKGRAY} />
              <Text size={12}>{i18n.s('common:comment')}</Text>
            </>
          )}
        </Touchable>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingLeft: scale(4),
    paddingRight: scale(14),
    borderTopWidth: 1,
    borderTopColor: Colors.WHITEGRAY,
  },
  divider: { width: 1, height: scale(18), marginRight: scale(10), backgroundColor: Colors.LIGHTERGRAY },
  discuss: { flexDirection: 'row', alignItems: 'center', gap: scale(6), minHeight: 44, marginLeft: 'auto' },
});
