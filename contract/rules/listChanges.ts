/** What was added to a list and removed from it. Sent in place of the whole list, it keeps what others have changed. */
export interface ListChange<T> {
  added: readonly T[];
  removed: readonly T[];
}

export const listChange = <T>(before: readonly T[], after: readonly T[]): ListChange<T> => ({
  added: after.filter((item) => !before.includes(item)),
  removed: before.filter((item) => !after.includes(item)),
});

export const withListChange = <T>(list: readonly T[], { added, removed }: ListChange<T>): T[] => [
  ...list.filter((item) => !removed.includes(item) && !added.includes(item)),
  ...added,
];
