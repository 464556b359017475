import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { Animated, type LayoutRectangle, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { motion } from '~/common/transitions';
import { Panel } from '~/components/content';
import { Colors, scale, SvgIcon, Tappable, Text } from '~/components/ui';
import type { Content } from '~/stores/content';

interface Props {
  post: Content;
  panels: readonly Panel[];
  selected: Panel;
  onSelect: (panel: Panel) => void;
}

const SLIDE = 250;

function labelOf(post: Content, panel: Panel): string {
  if (panel === Panel.Reactions) return String(post.numOfReactions);
  if (panel === Panel.Channel) return i18n.s('common:post_info');
  return i18n.s('common:x_comments', { x: post.numberOfComments });
}

/** The tabs of the post detail. */
export const PanelTabs = observer(({ post, panels, selected, onSelect }: Props) => {
  const [frames, setFrames] = useState<Partial<Record<Panel, LayoutRectangle>>>({});
  const frame = frames[selected];
  return (
    <View role="tablist" style={styles.bar}>
      {panels.map((panel) => (
        <Tappable
          key={panel}
          role="tab"
          aria-selected={panel === selected}
          aria-label={
            panel === Panel.Reactions
              ? i18n.s('content:reactions', { total: post.numOfReactions })
              : undefined
          }
          onPress={() => onSelect(panel)}
          onLayout={({ nativeEvent: { layout } }) => setFrames((known) => ({ ...known, [panel]: layout }))}
          style={styles.tab}
        >
          <Text size={13} weight={700} color={panel === selected ? Colors.BLUE : Colors.DARKGRAY}>
            {labelOf(post, panel)}
          </Text>
          {panel === Panel.Reactions && (
            <View style={styles.disc}>
              <SvgIcon name="ico-victory" size={12} color={Colors.BLUE} />
            </View>
          )}
        </Tappable>
      ))}
      {frame && <Underline x={frame.x} width={frame.width} />}
    </View>
  );
});

function Underline({ x, width }: { x: number; width: number }) {
  const [place] = useState(() => new Animated.ValueXY({ x, y: width }));
  useEffect(() => {
    const duration = motion.isReduced ? 0 : SLIDE;
    Animated.timing(place, { toValue: { x, y: width }, duration, useNativeDriver: false }).start();
  }, [place, x, width]);
  return <Animated.View style={[styles.underline, { left: place.x, width: place.y }]} />;
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    borderBottomWidth: 1,
    borderBottomColor: Colors.LIGHTERGRAY,
    backgroundColor: Colors.WHITE,
  },
  tab: {
    flexGrow: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: scale(5),
    minHeight: scale(48),
  },
  disc: { padding: scale(3), borderRadius: scale(10), backgroundColor: Colors.YELLOW },
  underline: { position: 'absolute', bottom: 0, height: scale(3), backgroundColor: Colors.BLUE },
});
