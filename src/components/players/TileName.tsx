import type { StyleProp, TextStyle } from 'react-native';
import { removeDiacriticsAccents } from '~/common/utilities';
import { Text } from '~/components/ui';

/** How many letters are as wide as a tile in a row of four. */
const LINE = 11;

/** Whether the words fit two lines. */
function fits(words: readonly string[]): boolean {
  const [first = '', ...rest] = words;
  let [lines, length] = [1, first.length];
  for (const word of rest) {
    length += 1 + word.length;
    if (length > LINE) [lines, length] = [lines + 1, word.length];
  }
  return lines <= 2;
}

/** "Nguyễn … Anh Tuấn": Vietnamese people go by the end of their name, others by its start. */
export function shortName(name: string): string {
  const [first = '', ...rest] = name.split(' ');
  if (fits([first, ...rest])) return name;
  while (rest.length > 1) {
    rest.shift();
    if (fits([first, '…', ...rest])) break;
  }
  return rest.length ? [first, '…', ...rest].join(' ') : name;
}

/** Nine of ten Vietnamese have one of these family names. "Khánh Linh Nguyễn" begins with the right words already. */
const FAMILY_FIRST = /^(nguyen|tran|le|pham|hoang|huynh|phan|vu|vo|dang|bui|do|ho|ngo|duong) \S+ /i;

/** "Quang Minh" for Trần Quang Minh, as on a jersey: for a line of ten letters. */
export function calledName(name: string): string {
  if (!FAMILY_FIRST.test(removeDiacriticsAccents(name))) return name;
  const called = name.split(' ').slice(-2);
  // A guest without a name is "Phương's +1".
  return called.join(' ').length > 10 && called[1] !== '+1' ? called[1]! : called.join(' ');
}

/** A person's name below their picture, in a row of tiles. */
export const TileName = ({ name = '', style }: { name?: string; style?: StyleProp<TextStyle> }) => (
  <Text size={12} weight={700} align="center" numberOfLines={2} style={style}>
    {shortName(name)}
  </Text>
);
