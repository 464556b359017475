/*
 * Renders a message's text with tappable links and mentions, and prepares what a screen reader
 * says and offers for it. The same link rules feed both the visible text and, on iOS, the list of
 * accessibility actions, so both lead to the same places. A press goes through follow, which sends
 * mentions to the navigation service and other links to the shared autolink handler.
 */
import { MENTION, mentionedName, withoutMentionIds } from 'contract';
import { use } from 'react';
import { Platform, View } from 'react-native';
import { Colors, onAutolinkPress, scale, Text } from '~/components/ui';
import { LongPressContext } from '~/components/ui/buttons/LongPressContext';
import { findLinks, type LinkMatch, type LinkRule } from '~/components/ui/links/findLinks';
import { LinkedText } from '~/components/ui/links/LinkedText';
import { MinNumPhoneMatcher } from '~/components/ui/links/MinNumPhoneMatcher';
import { face } from '~/components/ui/text/typeface';
import { isEmojiOnly } from '~/common/utilities';
import stores from '~/stores';
import { spokenText } from './menuKeys';

const MENTIONED = 'mention';
const LEADING = 1.42;
const EMOJI = 34;
const FEW = 5;
/** It takes a screen reader's actions from a view only, which then hides the links of its text. */
const IS_IPHONE = Platform.OS === 'ios';

const mentions = (color: string): LinkRule => ({
  pattern: MENTION,
  type: MENTIONED,
  // The id is at index 4 of the match and the name at index 3, so a change to the groups in
  // MENTION must be carried over here. "@[Bo](5)" leads to /overlays/players/5.
  getLinkUrl: ([, , , , id]) => `/overlays/players/${id}`,
  getLinkText: ([, , , name]) => `@${mentionedName(name)}`,
  style: { color, fontFamily: face(700), textDecorationLine: 'none' },
});
const rules = {
  own: [mentions(Colors.DARKBLUE), MinNumPhoneMatcher],
  other: [mentions(Colors.BLUE), MinNumPhoneMatcher],
};

function follow(url: string, match: LinkMatch): void {
  if (match.getType() === MENTIONED) void stores.services.navigation.post(url);
  else onAutolinkPress(url, match, stores.services);
}

interface Props {
  speaker: string;
  text: string;
  isOwn: boolean;
  /** Rendered at the end of the last line. */
  time?: string | null;
}

/** Message text with links and mentions. A few emoji on their own are enlarged. */
export function MessageText({ speaker, text, isOwn, time }: Props) {
  const openMenu = use(LongPressContext);
  // Four emoji are enlarged and five are not. The spread counts code points, so an emoji joined
  // from several parts counts as more than one.
  const size = isEmojiOnly(text) && [...text].length < FEW ? EMOJI : 14;
  const linkRules = isOwn ? rules.own : rules.other;
  const links = IS_IPHONE
    ? findLinks(text, linkRules).map((link) => ({
        text: link.text,
        follow: () => follow(link.url, link.match),
      }))
    : [];
  const said = [withoutMentionIds(text), time].filter(Boolean).join(' ');
  const spoken = spokenText(speaker, said, openMenu, links);
  // Outside iOS the text itself carries the spoken props. The spaces inside the time are made
  // non-breaking, so that it wraps as a whole.
  const words = (
    <Text {...(!IS_IPHONE && spoken)} size={size} weight={500} style={{ lineHeight: scale(size * LEADING) }}>
      <LinkedText text={text} size={size} weight={500} rules={linkRules} onLinkPress={follow} />
      {time && (
        <Text size={10.5} weight={500} color={Colors.DARKGRAY}>
          {`\u2002${time.replaceAll(' ', '\u00A0')}`}
        </Text>
      )}
    </Text>
  );
  if (!IS_IPHONE) return words;
  return (
    <View accessible {...spoken} onAccessibilityTap={openMenu}>
      {words}
    </View>
  );
}
