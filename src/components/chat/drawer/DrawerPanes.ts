/** What the drawer can show. */
export const DrawerPanes = { Selection: 1, Stickers: 2, Groups: 3, Players: 4 } as const;
export type DrawerPanes = (typeof DrawerPanes)[keyof typeof DrawerPanes];
