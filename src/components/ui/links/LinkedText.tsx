/*
 * Splits a string at the links that `findLinks` returns, and renders the plain stretches and the
 * pressable links as children of one text. The links arrive sorted and without overlaps, so one
 * forward pass with a single end offset is enough. A press hands the URL and its match to the
 * caller's handler, which decides what happens to them.
 */
import { use } from 'react';
import { StyleSheet } from 'react-native';
import { Colors } from '~/common/colors';
import { LongPressContext } from '../buttons/LongPressContext';
import { Text, type TextProps } from '../text/Text';
import { findLinks, type FoundLink, type LinkMatch, type LinkRule } from './findLinks';

export interface LinkedTextProps extends Omit<TextProps, 'onPress' | 'children'> {
  text: string;
  rules?: readonly LinkRule[];
  onLinkPress: (url: string, match: LinkMatch) => void;
}

/** A text whose links can be pressed. */
export function LinkedText({ text, rules, onLinkPress, ...rest }: LinkedTextProps) {
  const pieces = [];
  let end = 0;
  for (const link of findLinks(text, rules)) {
    // Skips the empty stretch before a link that starts the text or directly follows another. If
    // 123456 is a link in "call 123456 now", the pieces are "call ", the link from 5 to 11, and "
    // now".
    if (link.start > end) pieces.push(text.slice(end, link.start));
    pieces.push(<Link key={link.start} link={link} onPress={onLinkPress} />);
    end = link.end;
  }
  pieces.push(text.slice(end));
  return <Text {...rest}>{pieces}</Text>;
}

interface LinkProps {
  link: FoundLink;
  onPress: LinkedTextProps['onLinkPress'];
}

const Link = ({ link, onPress }: LinkProps) => (
  <Text
    role="link"
    // Only browsers use `href`; it makes the link keyboard-accessible.
    {...{ href: link.url }}
    weight={600}
    color={Colors.BLUE}
    style={[styles.link, link.style]}
    onLongPress={use(LongPressContext)}
    onPress={(event) => {
      // Otherwise a browser would follow the `href` in addition to calling the handler.
      event.preventDefault();
      onPress(link.url, link.match);
    }}
  >
    {link.text}
  </Text>
);

const styles = StyleSheet.create({
  link: { textDecorationLine: 'underline' },
});
