import type { ContentReaction } from 'contract';
import { useEffect, useState } from 'react';
import { Animated, Platform } from 'react-native';
import i18n from '~/common/i18n';
import { SvgIcon } from '~/components/ui';
import { CONTENT_REACTION_DESCRIPTION } from './descriptions';

export const reactionName = (reaction: ContentReaction): string =>
  i18n.s(CONTENT_REACTION_DESCRIPTION[reaction].descriptionKey);

interface IconProps {
  reaction: ContentReaction;
  size: number;
  label?: string;
}

export function ReactionEmoji({ reaction, size, label }: IconProps) {
  const { icon, iconColor } = CONTENT_REACTION_DESCRIPTION[reaction];
  return <SvgIcon name={icon} size={size} color={iconColor} label={label} />;
}

const HIGHLIGHTED_SCALE = 2.2;

/** A reaction in the picker. It grows with a spring while the finger is over it. */
export function ReactionButton({ isSelected, ...icon }: IconProps & { isSelected: boolean }) {
  const [growth] = useState(() => new Animated.Value(1));
  useEffect(() => {
    const toValue = isSelected ? HIGHLIGHTED_SCALE : 1;
    const spring = Animated.spring(growth, { toValue, useNativeDriver: Platform.OS !== 'web' });
    spring.start();
    return () => spring.stop();
  }, [growth, isSelected]);
  return (
    <Animated.View style={{ transform: [{ scale: growth }], transformOrigin: 'bottom' }}>
      <ReactionEmoji {...icon} />
    </Animated.View>
  );
}
