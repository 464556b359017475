/** A mention is encoded in a chat message as "@[Ana](5)". The escaped name is group 3, the id group 4. */
export const MENTION = /((@)\[((?:[^\]\\]|\\.)*)\]\((\d+)\))/g;

export interface Mentioned {
  id: string;
  name: string;
}

export const writeMention = ({ id, name }: Mentioned): string =>
  `@[${name.replace(/[\]\\]/g, String.raw`\$&`)}](${id})`;

/** The name in group 3 of a `MENTION`. */
export const mentionedName = (escaped = ''): string => escaped.replace(/\\(.)/g, '$1');

/** Replaces encoded mentions with their display form, "@Ana". */
export const withoutMentionIds = (text: string): string =>
  text.replace(MENTION, (_all, _token, _at, name: string) => `@${mentionedName(name)}`);
