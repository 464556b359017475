import { render, screen } from '@testing-library/react-native';
import { PixelRatio, Platform, StyleSheet, type TextStyle } from 'react-native';
import { LARGEST_TEXT, scale } from '~/common/scaling';
import { Text, type TextProps } from './Text';

test.each<[string, TextProps, TextStyle]>([
  ['the usual weight', {}, { fontFamily: 'SVN-Poppins-SemiBold', fontWeight: '600' }],
  ['a weight between two faces', { weight: 650 }, { fontFamily: 'SVN-Poppins-Regular' }],
  ['the regular italic face', { weight: 400, italics: true }, { fontFamily: 'SVN-Poppins-Italic' }],
  ['a weight in the style', { style: { fontWeight: 800 } }, { fontFamily: 'SVN-Poppins-ExtraBold' }],
  ['a weight in a list of styles', { style: [{ fontWeight: 800 }] }, { fontFamily: 'SVN-Poppins-SemiBold' }],
  ['a kind of text', { type: 'section' }, { fontFamily: 'SVN-Poppins-ExtraBold', fontSize: scale(16) }],
  ['a size over the kind', { type: 'section', size: 20 }, { fontSize: scale(20) }],
  [
    'a size in the style over both',
    { size: 20, style: { fontSize: 30 } },
    { fontSize: 30, lineHeight: 40.5 },
  ],
])('%s', async (_, props, style) => {
  await render(<Text {...props}>words</Text>);
  expect(StyleSheet.flatten(screen.getByText('words').props.style)).toMatchObject(style);
});

const lookOf = (text: string | RegExp): TextStyle => StyleSheet.flatten(screen.getByText(text).props.style);

afterEach(() => jest.restoreAllMocks());

test('on iOS, capitals with two marks have room above them, which moves nothing', async () => {
  await render(
    <>
      <Text type="groupLabel" style={{ marginTop: 10 }}>
        Chỗ <Text>{3}</Text>
      </Text>
      <Text size={20}>Chỗ ngồi</Text>
    </>,
  );
  const { marginTop, paddingTop } = lookOf(/Chỗ 3/);
  expect(paddingTop).toBeCloseTo(scale(3));
  expect(Number(marginTop) + Number(paddingTop)).toBe(10);
  expect(lookOf('Chỗ ngồi').paddingTop).toBeUndefined();
});

test('on Android, lines grow no further than their letters', async () => {
  jest.replaceProperty(Platform, 'OS', 'android');
  jest.spyOn(PixelRatio, 'getFontScale').mockReturnValue(2);
  await render(
    <Text size={20} style={{ lineHeight: 30 }}>
      words
    </Text>,
  );
  expect(screen.getByText('words').props.allowFontScaling).toBe(false);
  expect(lookOf('words')).toMatchObject({
    fontSize: scale(20) * LARGEST_TEXT,
    lineHeight: 30 * LARGEST_TEXT,
  });
});

test('the labels of tiles all keep their size, since long words would break', async () => {
  await render(
    <Text align="center" numberOfLines={2}>
      Linh Trần
    </Text>,
  );
  expect(screen.getByText('Linh Trần').props.maxFontSizeMultiplier).toBe(1);
});
