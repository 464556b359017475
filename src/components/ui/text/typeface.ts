import { familyName } from '~/common/colors';

const FACES = {
  100: 'Thin',
  200: 'Light',
  300: 'Light',
  400: 'Regular',
  normal: 'Regular',
  500: 'Medium',
  600: 'SemiBold',
  700: 'Bold',
  bold: 'Bold',
  800: 'ExtraBold',
  900: 'Black',
} as const;

/** The font of a weight. Unknown weights use the regular face. */
export function face(weight: string | number, isItalic = false): string {
  const upright = FACES[weight as keyof typeof FACES] ?? FACES.normal;
  if (!isItalic) return familyName(upright);
  return familyName(upright === 'Regular' ? 'Italic' : `${upright}Italic`);
}
