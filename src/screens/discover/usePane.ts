import { useEffect, useRef, useState } from 'react';
import stores from '~/stores';

export interface PaneProps {
  /** Changes whenever the screen is on top again, and is 0 while another pane shows. */
  visit: number;
}

export interface PaneModel {
  /** Changes with every filter that the pane depends on. */
  readonly filterKey: string;
  /** Loads from the start, for the current filters. */
  load(): unknown;
  /** The pane is in view again, with unchanged filters. */
  onActive?(): unknown;
}

/** The filters that every pane depends on. */
export function communityAndSportsKey(): string {
  const { activeCommunityId, filterSportIds } = stores.states.filters;
  return `${activeCommunityId} ${filterSportIds.join()}`;
}

/** Keeps a pane's model in step with its filters. A hidden pane sends nothing, and catches up when it shows. */
export function usePane<Model extends PaneModel>(create: () => Model, visit: number): Model {
  const [model] = useState(create);
  const loadedKey = useRef<string>(null);
  const { filterKey } = model;
  useEffect(() => {
    if (!visit) return;
    if (loadedKey.current === filterKey) model.onActive?.();
    else model.load();
    loadedKey.current = filterKey;
  }, [filterKey, model, visit]);
  return model;
}
