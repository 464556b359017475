import { observer } from 'mobx-react-lite';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { cardStyle, Colors, scale, Text, Touchable } from '~/components/ui';
import type { Content } from '~/stores/content';
import { plainText } from './linkedHtml';
import { ageOf, authorOf } from './post/byline';
import { openPost } from './post/openPost';

interface Props {
  data: Content;
  /** False for a preview that cannot be opened. */
  shouldShowDiscuss?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** A compact post card: author, age, title and two lines of text. */
export const LiteContentPost = observer(({ data, shouldShowDiscuss = true, style }: Props) => {
  const text = plainText(data.body);
  const content = (
    <>
      <View style={styles.byline}>
        <PlayerAvatar userId={data.createdBy} size={24} disabled />
        <Text type="note" numberOfLines={1} style={styles.name}>
          {authorOf(data)} · {ageOf(data)}
        </Text>
      </View>
      {data.title ? (
        <Text type="item" numberOfLines={1}>
          {data.title}
        </Text>
      ) : null}
      {text ? (
        <Text type="body" size={13} numberOfLines={2}>
          {text}
        </Text>
      ) : null}
    </>
  );
  const frame = [cardStyle, styles.card, style];
  if (!shouldShowDiscuss) return <View style={frame}>{content}</View>;
  return (
    <Touchable style={frame} onPress={() => openPost(data, null, { showContent: true })}>
      {content}
    </Touchable>
  );
});

const styles = StyleSheet.create({
  card: { flexGrow: 1, gap: scale(4), padding: scale(12), borderWidth: 1, borderColor: Colors.WHITEGRAY },
  byline: { flexDirection: 'row', alignItems: 'center', gap: scale(8) },
  name: { flex: 1 },
});
