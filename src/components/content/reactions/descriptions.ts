/*
 * Maps each reaction to its two icons, its text key and its color, so that components can look
 * these up by the enum value instead of branching on it.
 */
import { ContentReaction } from 'contract';
import { Colors, type IconName } from '~/common/colors';

interface ReactionDescription {
  icon: IconName;
  /**
   * An icon name of its own, since it doesn't follow from `icon`: `ico-awesome` goes with
   * `ico-victory`.
   */
  bwIcon: IconName;
  /**
   * A translation key, not a text to display.
   */
  descriptionKey: string;
  iconColor: string;
}

/**
 * Shared by the laugh, shocked and victory reactions.
 */
const AMBER = '#EF9E00';

/**
 * The Record type demands an entry for each enum member, so a new reaction doesn't compile until
 * it is described here.
 */
export const CONTENT_REACTION_DESCRIPTION: Readonly<Record<ContentReaction, ReactionDescription>> = {
  [ContentReaction.Heart]: {
    icon: 'ico-circled-heart',
    bwIcon: 'ico-heart-bw',
    descriptionKey: 'common:reaction.heart',
    iconColor: Colors.RED,
  },
  [ContentReaction.Laugh]: {
    icon: 'ico-laugh-fill',
    bwIcon: 'ico-laugh-bw',
    descriptionKey: 'common:reaction.laugh',
    iconColor: AMBER,
  },
  [ContentReaction.Pray]: {
    icon: 'ico-circled-thank',
    bwIcon: 'ico-thank-bw',
    descriptionKey: 'common:reaction.pray',
    iconColor: Colors.GREEN,
  },
  [ContentReaction.Sad]: {
    icon: 'ico-sad-fill',
    bwIcon: 'ico-sad-bw',
    descriptionKey: 'common:reaction.sad',
    iconColor: '#27AAE1',
  },
  [ContentReaction.Shocked]: {
    icon: 'ico-surprise-fill',
    bwIcon: 'ico-surprise-bw',
    descriptionKey: 'common:reaction.shocked',
    iconColor: AMBER,
  },
  [ContentReaction.Victory]: {
    icon: 'ico-awesome',
    bwIcon: 'ico-victory',
    descriptionKey: 'common:reaction.awesome',
    iconColor: AMBER,
  },
};
