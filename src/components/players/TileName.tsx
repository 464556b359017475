import type { StyleProp, TextStyle } from 'react-native';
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

/** A person's name below their picture, in a row of tiles. */
export const TileName = ({ name = '', style }: { name?: string; style?: StyleProp<TextStyle> }) => (
  <Text size={12} weight={700} align="center" numberOfLines={2} style={style}>
    {shortName(name)}
  </Text>
);
