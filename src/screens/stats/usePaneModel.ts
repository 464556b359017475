import { createContext, use, useEffect, useLayoutEffect, useRef, useState } from 'react';
import type { PagedList } from '~/common/paging';

interface PaneModel {
  /** The app-wide filters that the pane depends on. Other tabs change them too. */
  readonly filterKey?: string;
  readonly list: Pick<PagedList<never>, 'refreshAll'>;
  load(): unknown;
}

/** How often the stats tab has come back to the top. */
export const StatsReturns = createContext(0);

/**
 * A model that lives as long as its pane, and loads on mount and whenever its filters change. When the tab comes back, the
 * list refreshes in place. For observers.
 */
export function usePaneModel<Model extends PaneModel>(create: () => Model): Model {
  const [model] = useState(create);
  const { filterKey } = model;
  // Before the paint, so that the old rows never show under the new filter's name.
  useLayoutEffect(() => void model.load(), [model, filterKey]);

  const returns = use(StatsReturns);
  const loadedAt = useRef(returns);
  useEffect(() => {
    if (loadedAt.current !== returns) void model.list.refreshAll();
    loadedAt.current = returns;
  }, [model, returns]);
  return model;
}
