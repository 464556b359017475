import { useLayoutEffect, useState } from 'react';

interface PaneModel {
  /** The app-wide filters that the pane depends on. Other tabs change them too. */
  readonly filterKey?: string;
  load(): unknown;
}

/** A model that lives as long as its pane, and loads on mount and whenever its filters change. For observers. */
export function usePaneModel<Model extends PaneModel>(create: () => Model): Model {
  const [model] = useState(create);
  const { filterKey } = model;
  // Before the paint, so that the old rows never show under the new filter's name.
  useLayoutEffect(() => void model.load(), [model, filterKey]);
  return model;
}
