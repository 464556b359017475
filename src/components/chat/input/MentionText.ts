import { MENTION, type Mentioned, mentionedName, writeMention } from 'contract';

interface Mention extends Mentioned {
  start: number;
  end: number;
}

/** Longer than any name. */
const LONGEST_KEYWORD = 30;
const KEYWORD = new RegExp(`(?:^|\\s)@([^@\\n]{0,${LONGEST_KEYWORD}})$`);

/** Immutable text with mentions: the field shows "@Ana", and the encoded form also holds her id. */
export class MentionText {
  static readonly EMPTY = new MentionText('', []);

  /** The display text. */
  readonly shown: string;
  readonly mentions: readonly Mention[];

  private constructor(shown: string, mentions: readonly Mention[]) {
    this.shown = shown;
    this.mentions = mentions;
  }

  /** Parses the output of `encoded`. */
  static read(encoded: string): MentionText {
    const mentions: Mention[] = [];
    let shown = '';
    let end = 0;
    for (const found of encoded.matchAll(MENTION)) {
      const [token, , , escaped, id = ''] = found;
      const name = mentionedName(escaped);
      shown += encoded.slice(end, found.index);
      mentions.push({ id, name, start: shown.length, end: shown.length + name.length + 1 });
      shown += `@${name}`;
      end = found.index + token.length;
    }
    return new MentionText(shown + encoded.slice(end), mentions);
  }

  get encoded(): string {
    return this.pieces.map((piece) => (typeof piece === 'string' ? piece : writeMention(piece))).join('');
  }

  /** Plain text and mentions, in their order. */
  get pieces(): (string | Mention)[] {
    const pieces: (string | Mention)[] = [];
    let end = 0;
    for (const mention of this.mentions) {
      if (mention.start > end) pieces.push(this.shown.slice(end, mention.start));
      pieces.push(mention);
      end = mention.end;
    }
    if (end < this.shown.length) pieces.push(this.shown.slice(end));
    return pieces;
  }

  /** Applies an edit. An edited mention becomes plain text, and later ones shift. */
  typed(shown: string): MentionText {
    const { start, removed, added } = this.edit(shown);
    const mentions = this.mentions.flatMap((mention) => {
      if (mention.end <= start) return [mention];
      if (mention.start < start + removed) return [];
      const by = added - removed;
      return [{ ...mention, start: mention.start + by, end: mention.end + by }];
    });
    return new MentionText(shown, mentions);
  }

  /** The cursor position after that text was typed. */
  cursorAfter(shown: string): number {
    const { start, added } = this.edit(shown);
    return start + added;
  }

  private edit(shown: string) {
    const before = this.shown;
    const shorter = Math.min(before.length, shown.length);
    let start = 0;
    while (start < shorter && before[start] === shown[start]) start += 1;
    let same = 0;
    while (same < shorter - start && before.at(-1 - same) === shown.at(-1 - same)) same += 1;
    return { start, removed: before.length - same - start, added: shown.length - same - start };
  }

  /** The text between an "@" and the cursor, while a mention is being typed. */
  keywordAt(cursor: number): string | null {
    if (this.mentions.some(({ start, end }) => cursor > start && cursor <= end)) return null;
    const from = Math.max(0, ...this.mentions.map(({ end }) => end).filter((end) => end <= cursor));
    return KEYWORD.exec(this.shown.slice(from, cursor))?.[1] ?? null;
  }

  /** Puts a person in place of the "@" and the keyword before the cursor. */
  mention(person: Mentioned, cursor: number): MentionText {
    const start = cursor - (this.keywordAt(cursor)?.length ?? 0) - 1;
    const { id, name } = person;
    const end = start + name.length + 1;
    const rest = this.shown.slice(cursor);
    const blank = rest.startsWith(' ') ? '' : ' ';
    const shown = `${this.shown.slice(0, start)}@${name}${blank}${rest}`;
    const others = this.typed(shown).mentions.filter((held) => held.end <= start || held.start >= end);
    const mentions = [...others, { id, name, start, end }];
    return new MentionText(
      shown,
      mentions.sort((a, b) => a.start - b.start),
    );
  }
}
