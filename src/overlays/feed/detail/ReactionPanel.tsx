import { ALL_CONTENT_REACTIONS, type ContentReaction } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { nameOfUser } from '~/components/content/post/byline';
import { CONTENT_REACTION_DESCRIPTION } from '~/components/content/reactions/descriptions';
import { ReactionEmoji, reactionName } from '~/components/content/reactions/ReactionButton';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { Colors, scale, SvgIcon, Tappable, Text } from '~/components/ui';
import { selectedState } from '~/components/ui/buttons/selectedState';
import stores from '~/stores';
import type { Content } from '~/stores/content';

/** The six reactions to choose from. A tap on the user's own removes it. */
export const ReactionChoices = observer(({ post }: { post: Content }) => (
  <View style={styles.pane}>
    <View style={styles.choices}>
      {ALL_CONTENT_REACTIONS.map((reaction) => (
        <Tappable
          key={reaction}
          aria-label={reactionName(reaction)}
          {...selectedState(reaction === post.userReaction)}
          onPress={() => stores.services.content.reactToContent(post, reaction)}
        >
          {reaction === post.userReaction ? (
            <ReactionEmoji reaction={reaction} size={36} />
          ) : (
            <View style={styles.ring}>
              <SvgIcon
                name={CONTENT_REACTION_DESCRIPTION[reaction].bwIcon}
                size={21}
                color={Colors.DARKGRAY}
              />
            </View>
          )}
        </Tappable>
      ))}
    </View>
    <Text type="note" align="center">
      {i18n.s('common:tap_to_react')}
    </Text>
  </View>
));

export const ReactionRow = observer(({ userId, reaction }: { userId: number; reaction: ContentReaction }) => (
  <View style={styles.row}>
    <PlayerAvatar userId={userId} size={40} />
    <View style={styles.line}>
      <Text type="item" numberOfLines={1} style={styles.name}>
        {nameOfUser(userId)}
      </Text>
      <ReactionEmoji reaction={reaction} size={24} label={reactionName(reaction)} />
    </View>
  </View>
));

export const NoReactions = () => (
  <View style={styles.empty}>
    <View style={styles.disc}>
      <SvgIcon name="ico-victory" size={60} color={Colors.BLUE} />
    </View>
    <Text type="section" align="center">
      {i18n.s('common:no_reactions')}
    </Text>
  </View>
);

const styles = StyleSheet.create({
  pane: { gap: scale(10), padding: scale(16), backgroundColor: Colors.LIGHTBLUE },
  choices: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  ring: {
    width: scale(36),
    height: scale(36),
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: scale(18),
    borderColor: Colors.LIGHTGRAY,
    backgroundColor: Colors.WHITE,
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: scale(12), paddingHorizontal: scale(16) },
  line: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    height: scale(62),
    borderBottomWidth: 1,
    borderBottomColor: Colors.WHITEGRAY,
  },
  name: { flex: 1 },
  empty: { alignItems: 'center', gap: scale(14), padding: scale(32) },
  disc: { padding: scale(30), borderRadius: scale(60), backgroundColor: Colors.YELLOW },
});
