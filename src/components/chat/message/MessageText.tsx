import { MENTION, mentionedName, withoutMentionIds } from 'contract';
import { use } from 'react';
import { Colors, onAutolinkPress, scale, Text } from '~/components/ui';
import { LongPressContext } from '~/components/ui/buttons/LongPressContext';
import type { LinkMatch, LinkRule } from '~/components/ui/links/findLinks';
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

const mentions = (color: string): LinkRule => ({
  pattern: MENTION,
  type: MENTIONED,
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
  const size = isEmojiOnly(text) && [...text].length < FEW ? EMOJI : 14;
  return (
    <Text
      {...spokenText(speaker, [withoutMentionIds(text), time].filter(Boolean).join(' '), openMenu)}
      size={size}
      weight={500}
      style={{ lineHeight: scale(size * LEADING) }}
    >
      <LinkedText
        text={text}
        size={size}
        weight={500}
        rules={isOwn ? rules.own : rules.other}
        onLinkPress={follow}
      />
      {time && (
        <Text size={10.5} weight={500} color={Colors.DARKGRAY}>
          {`\u2002${time.replaceAll(' ', '\u00A0')}`}
        </Text>
      )}
    </Text>
  );
}
