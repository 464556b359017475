import type { KudoDimension } from 'contract';
import type { Kudo } from '~/stores/kudos';

/** The kudos of one dimension that one player received. */
export interface KudoRecipient {
  userId: number;
  givers: number[];
  /** Includes kudos from the system, which have no giver. */
  count: number;
}

export interface KudoGroup {
  dimension: KudoDimension;
  recipients: readonly KudoRecipient[];
}

/**
 * Groups in one pass, since a large activity has thousands of kudos. Dimensions with most recipients come first, and
 * within them `firstUserId`, then the highest counts. Dimensions that the catalogue lacks are left out.
 */
export function groupKudos(kudos: readonly Kudo[], firstUserId: number | null = null): KudoGroup[] {
  const groups = new Map<KudoDimension, Map<number, KudoRecipient>>();
  for (const { kudoDimension, sourceId, targetUserId: userId } of kudos) {
    if (!kudoDimension) continue;
    let recipients = groups.get(kudoDimension);
    if (!recipients) groups.set(kudoDimension, (recipients = new Map()));
    let recipient = recipients.get(userId);
    if (!recipient) recipients.set(userId, (recipient = { userId, givers: [], count: 0 }));
    recipient.count++;
    if (sourceId !== null) recipient.givers.push(sourceId);
  }
  const isFirst = ({ userId }: KudoRecipient) => Number(userId === firstUserId);
  return [...groups]
    .map(([dimension, recipients]) => ({
      dimension,
      recipients: [...recipients.values()].toSorted((a, b) => isFirst(b) - isFirst(a) || b.count - a.count),
    }))
    .toSorted((a, b) => b.recipients.length - a.recipients.length);
}

/** "You, +2" when the user is among the givers, else "x3". */
export function giversCaption(
  { givers }: Pick<KudoRecipient, 'givers'>,
  ownId: number | null,
  you: string,
): string {
  const others = givers.filter((id) => id !== ownId).length;
  if (others === givers.length) return others ? `x${others}` : '';
  return others ? `${you}, +${others}` : you;
}
