/*
 * Maps each reaction to its icon and to the translation key of its label. The victory hand is the
 * exception: it has two icons, chosen by size, and the larger one is tinted blue.
 */
import { ChannelReactionTypes } from 'contract';
import { Colors, type IconName, SvgIcon } from '~/components/ui';

const { Heart, Laugh, Pray, Sad, Shocked, Victory } = ChannelReactionTypes;

/**
 * The Record type makes a new reaction a type error until it has an entry here.
 */
const LOOKS: Record<ChannelReactionTypes, { icon: IconName; label: string }> = {
  [Victory]: { icon: 'ico-victory', label: 'common:reaction.awesome' },
  [Heart]: { icon: 'ico-circled-heart', label: 'common:reaction.heart' },
  [Laugh]: { icon: 'ico-laugh-fill', label: 'common:reaction.laugh' },
  [Pray]: { icon: 'ico-circled-thank', label: 'common:reaction.pray' },
  [Sad]: { icon: 'ico-sad-fill', label: 'common:reaction.sad' },
  [Shocked]: { icon: 'ico-surprise-fill', label: 'common:reaction.shocked' },
};

/**
 * Returns a translation key, which the caller still has to translate.
 */
export const reactionLabel = (reaction: ChannelReactionTypes): string => LOOKS[reaction].label;

/** Below this size the victory icon is filled, to match the other reactions. */
const SMALL = 20;

export function ReactionIcon({ reaction, size }: { reaction: ChannelReactionTypes; size: number }) {
  const isHand = reaction === Victory;
  // At size 19 the hand uses this icon, and from 20 on the one in the table.
  if (isHand && size < SMALL) return <SvgIcon name="ico-awesome" size={size} />;
  return <SvgIcon name={LOOKS[reaction]?.icon} size={size} color={isHand ? Colors.BLUE : undefined} />;
}
