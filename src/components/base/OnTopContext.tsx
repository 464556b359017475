import { createContext, type PropsWithChildren, use } from 'react';

/** False within a page that another one covers. Looping animations pause there. */
export const OnTopContext = createContext(true);

/** Layers nest: the top screen is still covered while an overlay is open. */
export const OnTopProvider = ({ isOnTop, children }: PropsWithChildren<{ isOnTop: boolean }>) => (
  <OnTopContext value={use(OnTopContext) && isOnTop}>{children}</OnTopContext>
);
