/*
 * Registers the bundled typeface with `expo-font`, under the family names that text asks for.
 * React Native picks a face by its family name here, so each weight and style in the table gets a
 * name of its own, even where several share one file. `ExtraBoldItalic` and `BlackItalic`, for
 * example, both load the 700 italic.
 */
import { BeVietnamPro_400Regular } from '@expo-google-fonts/be-vietnam-pro/400Regular';
import { BeVietnamPro_400Regular_Italic } from '@expo-google-fonts/be-vietnam-pro/400Regular_Italic';
import { BeVietnamPro_500Medium } from '@expo-google-fonts/be-vietnam-pro/500Medium';
import { BeVietnamPro_500Medium_Italic } from '@expo-google-fonts/be-vietnam-pro/500Medium_Italic';
import { BeVietnamPro_600SemiBold } from '@expo-google-fonts/be-vietnam-pro/600SemiBold';
import { BeVietnamPro_600SemiBold_Italic } from '@expo-google-fonts/be-vietnam-pro/600SemiBold_Italic';
import { BeVietnamPro_700Bold } from '@expo-google-fonts/be-vietnam-pro/700Bold';
import { BeVietnamPro_700Bold_Italic } from '@expo-google-fonts/be-vietnam-pro/700Bold_Italic';
import { BeVietnamPro_800ExtraBold } from '@expo-google-fonts/be-vietnam-pro/800ExtraBold';
import { BeVietnamPro_900Black } from '@expo-google-fonts/be-vietnam-pro/900Black';
import { loadAsync } from 'expo-font';
import { familyName, REGULAR_FONT_FAMILY_ITALIC } from '~/common/colors';

/**
 * The font faces in the design. Other weights map to the nearest one, so that no text falls back to a system
 * font.
 */
const FACES = {
  Thin: BeVietnamPro_400Regular,
  Light: BeVietnamPro_400Regular,
  Regular: BeVietnamPro_400Regular,
  Medium: BeVietnamPro_500Medium,
  SemiBold: BeVietnamPro_600SemiBold,
  Bold: BeVietnamPro_700Bold,
  ExtraBold: BeVietnamPro_800ExtraBold,
  Black: BeVietnamPro_900Black,
  ThinItalic: BeVietnamPro_400Regular_Italic,
  LightItalic: BeVietnamPro_400Regular_Italic,
  Italic: BeVietnamPro_400Regular_Italic,
  MediumItalic: BeVietnamPro_500Medium_Italic,
  SemiBoldItalic: BeVietnamPro_600SemiBold_Italic,
  BoldItalic: BeVietnamPro_700Bold_Italic,
  ExtraBoldItalic: BeVietnamPro_700Bold_Italic,
  BlackItalic: BeVietnamPro_700Bold_Italic,
};

/**
 * The table's keys become family names through `familyName`, and the plain italic is registered
 * once more under its own constant. The promise settles with `loadAsync`, so a caller that awaits
 * it can show text in these faces afterwards, and must handle a rejection.
 */
export const loadFonts = () =>
  loadAsync({
    ...Object.fromEntries(Object.entries(FACES).map(([face, file]) => [familyName(face), file])),
    [REGULAR_FONT_FAMILY_ITALIC]: FACES.Italic,
  });
