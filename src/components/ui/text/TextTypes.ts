import { Colors } from '~/common/colors';

interface TextType {
  size: number;
  weight: 500 | 600 | 700 | 800 | 900;
  /**
   * The line height as a multiple of the font size. Vietnamese capitals with two diacritics need at least
   * 1.25.
   */
  leading: number;
  tracking?: number;
  color?: string;
  uppercase?: boolean;
}

/** The text style presets. */
export const TextTypes = {
  screenTitle: { size: 26, weight: 800, leading: 1.28, tracking: -0.65 },
  largeTitle: { size: 24, weight: 800, leading: 1.3, tracking: -0.5 },
  header: { size: 20, weight: 700, leading: 1.3, tracking: -0.3 },
  clubName: { size: 18, weight: 900, leading: 1.25, tracking: -0.3 },
  section: { size: 16, weight: 800, leading: 1.35, tracking: -0.15 },
  item: { size: 15, weight: 700, leading: 1.32 },
  time: { size: 13.5, weight: 800, leading: 1.3, tracking: -0.15 },
  body: { size: 14, weight: 500, leading: 1.45 },
  note: { size: 12, weight: 500, leading: 1.4, color: Colors.DARKGRAY },
  groupLabel: { size: 12, weight: 700, leading: 1.4, tracking: 0.6, color: Colors.DARKGRAY, uppercase: true },
  badge: { size: 10.5, weight: 700, leading: 1.35 },
} as const satisfies Record<string, TextType>;

export type TextTypeName = keyof typeof TextTypes;
export const textType = (name: TextTypeName): TextType => TextTypes[name];
