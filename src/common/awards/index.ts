import type { ImageSourcePropType } from 'react-native';
import { drawings } from '../../../assets/awards';

export type AwardDrawing = ImageSourcePropType;

interface AwardImageCategory {
  category_key: string;
  items: { readonly [imageKey: string]: AwardDrawing | undefined };
}

type AwardImage = keyof typeof drawings;

const category = (category_key: string, ...images: AwardImage[]): AwardImageCategory => ({
  category_key,
  items: Object.fromEntries(images.map((image) => [image, drawings[image]()])),
});

/**
 * The images for custom awards, in display order. Awards are stored with their image key, so never rename or
 * remove a key.
 */
export const AWARD_IMAGE_CATEGORIES: readonly AwardImageCategory[] = [
  category('trophy', 'trophy_cup', 'trophy_star', 'trophy_ball', 'trophy_plate'),
  category('ribbon', 'ribbon_blue', 'ribbon_red', 'ribbon_star', 'ribbon_heart'),
  category('medal', 'medal_gold', 'medal_silver', 'medal_bronze', 'medal_mvp'),
  category('crown', 'crown_gold', 'crown_blue', 'crown_laurel', 'crown_party'),
  category('star', 'star_gold', 'star_rising', 'star_shooting', 'star_three'),
  category('shirt', 'shirt_yellow', 'shirt_dotted', 'shirt_number_one', 'shirt_captain'),
  category('shoe', 'shoe_gold', 'shoe_fast', 'shoe_boot', 'shoe_muddy'),
  category('ticket', 'ticket_gold', 'ticket_star', 'ticket_food', 'ticket_next'),
  category('vote', 'vote_players', 'vote_fair', 'vote_funny', 'vote_comeback'),
];

/** Undefined for an image key that this version of the app doesn't know. */
export const awardDrawing = (imageKey: string): AwardDrawing | undefined =>
  AWARD_IMAGE_CATEGORIES.find(({ items }) => imageKey in items)?.items[imageKey];
