/** A mention is encoded in the text as "@[Ana](5)". The name is group 3, the id group 4. */
export const MENTION = /((@)\[([^\]]*)\]\((\d+)\))/g;

export interface Mentioned {
  id: string;
  name: string;
}

export const writeMention = ({ id, name }: Mentioned): string => `@[${name.replace(/[[\]]/g, '')}](${id})`;

/** Replaces encoded mentions with their display form, "@Ana". */
export const withoutIds = (text: string): string => text.replace(MENTION, '@$3');
