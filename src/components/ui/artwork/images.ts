import type { ImageSourcePropType } from 'react-native';
import { animations } from '../../../../assets/animations';
import { drawings as awards } from '../../../../assets/awards';
import { drawings } from '../../../../assets/pictures';

/** The pictures that ship with the app: `Images.bell()` is the source of an image view. */
export const Images: { readonly [Key in keyof typeof drawings]: () => ImageSourcePropType } = drawings;

/** Short animations for `LottieView`. Celebrations play once over the page, and let touches through. */
export const Animations = {
  loader: animations.loader(),
  confetti: animations.confetti(),
  victory: animations.victory(),
} as const;

/**
 * The trophies for a competition's places; the "open" versions are for places not yet won. A shared third
 * place uses `third`.
 */
export const Trophies = {
  first: awards.first,
  firstOpen: awards.first_open,
  second: awards.second,
  secondOpen: awards.second_open,
  third: awards.third,
  thirdOpen: awards.third_open,
} satisfies Record<string, () => ImageSourcePropType>;
