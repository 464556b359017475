/**
 * What `links` remember about a user and an object that they are or were in, because it decides what they may do there.
 * It is deleted with the object. The names are stored.
 */
export const MARKS = {
  meet: {
    /** Somebody in charge removed or uninvited them: their access link doesn't work, and they have to ask. */
    removed: 'meet link revoked',
    /** They are staff and made themselves host, which ends with their permission. */
    assumed: 'assumed meet',
  },
  group: {
    removed: 'group link revoked',
    assumed: 'assumed club',
    /** They left while muted, and return muted. */
    muted: 'muted in group',
  },
  competition: {
    removed: 'competition link revoked',
    assumed: 'assumed competition',
    /** They left while marked as not eligible, and return so. */
    ineligible: 'not eligible for competition',
  },
} as const;

/** What users take part in. A link of this kind has their status there. */
export type Joinable = keyof typeof MARKS;

type Values<T> = T extends unknown ? T[keyof T] : never;

export type LinkKind =
  | Joinable
  | Values<Values<typeof MARKS>>
  | 'award'
  | 'block'
  | 'community'
  | 'device'
  | 'favorite'
  | 'sport';
