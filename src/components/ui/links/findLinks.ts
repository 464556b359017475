import Autolinker, { type EmailMatch } from 'autolinker';
import type { StyleProp, TextStyle } from 'react-native';

export interface LinkMatch {
  /** "url", "email", "phone" or the type of a rule. */
  getType(): string;
  /** The bare address of an e-mail link. */
  email?: string;
}

/** A custom matcher for links that are not detected by default. */
export interface LinkRule {
  /** With the flag "g". */
  pattern: RegExp;
  type: string;
  getLinkUrl(match: RegExpMatchArray): string;
  /** The display text; defaults to the matched text. */
  getLinkText?(match: RegExpMatchArray): string;
  style?: StyleProp<TextStyle>;
}

export interface FoundLink {
  start: number;
  end: number;
  url: string;
  text: string;
  match: LinkMatch;
  style?: StyleProp<TextStyle>;
}

function byRule(text: string, rule: LinkRule): FoundLink[] {
  return Array.from(text.matchAll(rule.pattern), (found) => ({
    start: found.index,
    end: found.index + found[0].length,
    url: rule.getLinkUrl(found),
    text: rule.getLinkText?.(found) ?? found[0],
    match: { getType: () => rule.type },
    style: rule.style,
  }));
}

function byThemselves(text: string): FoundLink[] {
  return Autolinker.parse(text, { urls: true, email: true, phone: true }).map((found) => ({
    start: found.getOffset(),
    end: found.getOffset() + found.getMatchedText().length,
    url: found.getAnchorHref(),
    text: found.getMatchedText(),
    match: {
      getType: () => found.getType(),
      email: found.getType() === 'email' ? (found as EmailMatch).getEmail() : undefined,
    },
  }));
}

/** Web and e-mail addresses, phone numbers and what the rules find, in reading order. */
export function findLinks(text: string, rules: readonly LinkRule[] = []): FoundLink[] {
  const found = [...rules.flatMap((rule) => byRule(text, rule)), ...byThemselves(text)];
  // Of overlapping matches the longer one wins: digits within a URL are not a phone number.
  found.sort((a, b) => a.start - b.start || b.end - a.end);
  let end = 0;
  return found.filter((link) => {
    if (link.start < end) return false;
    end = link.end;
    return true;
  });
}
