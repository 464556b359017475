import { familyName, REGULAR_FONT_FAMILY_ITALIC } from '~/common/colors';

/** The Unicode range of each file: a browser fetches a file only when text on the page needs it. */
const LETTERS = {
  latin:
    'U+0000-00FF,U+0131,U+0152-0153,U+02BB-02BC,U+02C6,U+02DA,U+02DC,U+2000-206F,U+20AC,U+2122,U+2191,U+2193,U+2212,U+2215,U+FEFF,U+FFFD',
  extended: 'U+0100-02BA,U+1E00-1E9F,U+1EF2-1EFF,U+20A0-20AB,U+20AD-20C0',
  vietnamese:
    'U+0102-0103,U+0110-0111,U+0128-0129,U+0168-0169,U+01A0-01A1,U+01AF-01B0,U+0300-0301,U+0303-0304,U+0308-0309,U+0323,U+0329,U+1EA0-1EF9,U+20AB',
};

const FILES = [
  {
    faces: ['Thin', 'Light', 'Regular'],
    latin: require('@fontsource/be-vietnam-pro/files/be-vietnam-pro-latin-400-normal.woff2'),
    extended: require('@fontsource/be-vietnam-pro/files/be-vietnam-pro-latin-ext-400-normal.woff2'),
    vietnamese: require('@fontsource/be-vietnam-pro/files/be-vietnam-pro-vietnamese-400-normal.woff2'),
  },
  {
    faces: ['Medium'],
    latin: require('@fontsource/be-vietnam-pro/files/be-vietnam-pro-latin-500-normal.woff2'),
    extended: require('@fontsource/be-vietnam-pro/files/be-vietnam-pro-latin-ext-500-normal.woff2'),
    vietnamese: require('@fontsource/be-vietnam-pro/files/be-vietnam-pro-vietnamese-500-normal.woff2'),
  },
  {
    faces: ['SemiBold'],
    latin: require('@fontsource/be-vietnam-pro/files/be-vietnam-pro-latin-600-normal.woff2'),
    extended: require('@fontsource/be-vietnam-pro/files/be-vietnam-pro-latin-ext-600-normal.woff2'),
    vietnamese: require('@fontsource/be-vietnam-pro/files/be-vietnam-pro-vietnamese-600-normal.woff2'),
  },
  {
    faces: ['Bold'],
    latin: require('@fontsource/be-vietnam-pro/files/be-vietnam-pro-latin-700-normal.woff2'),
    extended: require('@fontsource/be-vietnam-pro/files/be-vietnam-pro-latin-ext-700-normal.woff2'),
    vietnamese: require('@fontsource/be-vietnam-pro/files/be-vietnam-pro-vietnamese-700-normal.woff2'),
  },
  {
    faces: ['ExtraBold'],
    latin: require('@fontsource/be-vietnam-pro/files/be-vietnam-pro-latin-800-normal.woff2'),
    extended: require('@fontsource/be-vietnam-pro/files/be-vietnam-pro-latin-ext-800-normal.woff2'),
    vietnamese: require('@fontsource/be-vietnam-pro/files/be-vietnam-pro-vietnamese-800-normal.woff2'),
  },
  {
    faces: ['Black'],
    latin: require('@fontsource/be-vietnam-pro/files/be-vietnam-pro-latin-900-normal.woff2'),
    extended: require('@fontsource/be-vietnam-pro/files/be-vietnam-pro-latin-ext-900-normal.woff2'),
    vietnamese: require('@fontsource/be-vietnam-pro/files/be-vietnam-pro-vietnamese-900-normal.woff2'),
  },
  {
    faces: ['ThinItalic', 'LightItalic', 'Italic'],
    latin: require('@fontsource/be-vietnam-pro/files/be-vietnam-pro-latin-400-italic.woff2'),
    extended: require('@fontsource/be-vietnam-pro/files/be-vietnam-pro-latin-ext-400-italic.woff2'),
    vietnamese: require('@fontsource/be-vietnam-pro/files/be-vietnam-pro-vietnamese-400-italic.woff2'),
  },
  {
    faces: ['MediumItalic'],
    latin: require('@fontsource/be-vietnam-pro/files/be-vietnam-pro-latin-500-italic.woff2'),
    extended: require('@fontsource/be-vietnam-pro/files/be-vietnam-pro-latin-ext-500-italic.woff2'),
    vietnamese: require('@fontsource/be-vietnam-pro/files/be-vietnam-pro-vietnamese-500-italic.woff2'),
  },
  {
    faces: ['SemiBoldItalic'],
    latin: require('@fontsource/be-vietnam-pro/files/be-vietnam-pro-latin-600-italic.woff2'),
    extended: require('@fontsource/be-vietnam-pro/files/be-vietnam-pro-latin-ext-600-italic.woff2'),
    vietnamese: require('@fontsource/be-vietnam-pro/files/be-vietnam-pro-vietnamese-600-italic.woff2'),
  },
  {
    faces: ['BoldItalic', 'ExtraBoldItalic', 'BlackItalic'],
    latin: require('@fontsource/be-vietnam-pro/files/be-vietnam-pro-latin-700-italic.woff2'),
    extended: require('@fontsource/be-vietnam-pro/files/be-vietnam-pro-latin-ext-700-italic.woff2'),
    vietnamese: require('@fontsource/be-vietnam-pro/files/be-vietnam-pro-vietnamese-700-italic.woff2'),
  },
];

/**
 * A fallback for the emoji in reactions, stickers and banners, on systems without an emoji font. Other
 * systems never fetch the file.
 */
const EMOJI = {
  source:
    'local("Apple Color Emoji"),local("Segoe UI Emoji"),local("Noto Color Emoji"),' +
    `url("${require('../../../../assets/fonts/emoji.woff2')}") format("woff2")`,
  letters:
    'U+26BD,U+26BE,U+26F3,U+270C,U+2764,U+1F327,U+1F389,U+1F3BE,U+1F3C0,U+1F3C3,U+1F3C8,U+1F3C9,U+1F3CF,U+1F3D0,U+1F3D3,U+1F3F8,U+1F44B,U+1F44C,U+1F44D,U+1F44F,U+1F525,U+1F600,U+1F602,U+1F60D,U+1F612,U+1F620,U+1F622,U+1F62E,U+1F631,U+1F64F,U+1F915,U+1F91D,U+1F94F,U+1F971',
};

/** Used on almost every page, so they are preloaded. */
const FIRST = ['Medium', 'SemiBold', 'Bold', 'ExtraBold'];

/**
 * Text renders at once in a system font and swaps when the web font has loaded. Most users need only 21 kB of
 * a face whose native file has 135 kB.
 */
export async function loadFonts(): Promise<void> {
  const rules = FILES.flatMap(({ faces, ...files }) => {
    const families = faces.map(familyName);
    if (faces.includes('Italic')) families.push(REGULAR_FONT_FAMILY_ITALIC);
    // Declare every weight, or the browser would synthesise bold on top of a bold face. The same goes for
    // italics.
    // Safari uses a face declared as italic only for text in italics, and these families are set on upright text.
    const style = faces[0]!.endsWith('Italic') ? 'oblique 0deg 20deg' : 'normal';
    const parts = Object.entries(files).map(([letters, file]) => ({
      source: `url("${file}") format("woff2")`,
      letters: LETTERS[letters as keyof typeof LETTERS],
    }));
    return families.flatMap((family) =>
      [...parts, EMOJI].map(
        ({ source, letters }) =>
          `@font-face{font-family:"${family}";font-weight:1 1000;font-style:${style};font-display:swap;` +
          `src:${source};unicode-range:${letters}}`,
      ),
    );
  });
  const sheet = document.createElement('style');
  sheet.textContent = rules.join('');
  document.head.append(sheet);
  for (const face of FIRST) void document.fonts.load(`1em "${familyName(face)}"`).catch(() => {});
}
