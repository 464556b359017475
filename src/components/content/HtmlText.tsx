import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { type LayoutChangeEvent, Pressable, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, fontScale, scale, Text, Touchable } from '~/components/ui';
import { TextTypes } from '~/components/ui/text/TextTypes';
import { FormattedTextView } from './FormattedTextView';

interface Props {
  html: string;
  /** A longer body is cut here, with a link that expands it. */
  briefModeNumberOfLines?: number;
  /** A press on a body that is shown in full. */
  fullModeTextOnPress?: () => void;
  onLongPress?: () => void;
}

const LINE_HEIGHT = fontScale(TextTypes.body.size * TextTypes.body.leading);
const FADE = ['rgba(255, 255, 255, 0)', Colors.WHITE] as const;

/** The last measured heights, so that a row that scrolls back into view has its link from the first frame on. */
const heights = new Map<string, number>();
const MOST_CACHED = 500;

/** An HTML body. It is clipped before it is measured, so a long one never flashes at its full height. */
export function HtmlText({ html, briefModeNumberOfLines, fullModeTextOnPress, onLongPress }: Props) {
  const [height, setHeight] = useState(() => heights.get(html) ?? 0);
  const [expandedHtml, setExpandedHtml] = useState<string>();
  const isBrief = briefModeNumberOfLines !== undefined && expandedHtml !== html;
  const maxHeight = isBrief ? Math.ceil(LINE_HEIGHT * briefModeNumberOfLines) + 1 : undefined;
  const isCut = maxHeight !== undefined && height > maxHeight;
  const expand = () => setExpandedHtml(html);
  const measure = ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    if (heights.size >= MOST_CACHED) heights.delete(heights.keys().next().value!);
    heights.set(html, layout.height);
    setHeight(layout.height);
  };
  return (
    <View>
      {/* Not a button, because it holds links. Keyboard users have the link below and the card's own buttons. */}
      <Pressable
        accessible={false}
        tabIndex={-1}
        onPress={isCut ? expand : fullModeTextOnPress}
        onLongPress={onLongPress}
        style={[styles.clip, { maxHeight }]}
      >
        <View style={styles.body} onLayout={measure}>
          <FormattedTextView value={html} />
        </View>
        {isCut && <LinearGradient colors={FADE} style={styles.fade} />}
      </Pressable>
      {isCut && (
        <Touchable onPress={expand} style={styles.more}>
          <Text size={13} weight={700} color={Colors.BLUE}>
            {i18n.s('common:see_more')}
          </Text>
        </Touchable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  // As a row, the clip does not limit the height in which phones lay the body out.
  clip: { flexDirection: 'row', alignItems: 'flex-start', overflow: 'hidden' },
  body: { flex: 1 },
  fade: { position: 'absolute', left: 0, right: 0, bottom: 0, height: LINE_HEIGHT, pointerEvents: 'none' },
  more: { alignSelf: 'flex-start', marginTop: scale(4) },
});
