import { Observer, observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { Pager } from '~/components/ui/tabs/Pager';
import type { PageTabs } from './PageTabs';

interface Props<Key extends string> {
  tabs: PageTabs<Key>;
  children: (key: Key) => ReactNode;
}

/** The panes of a page's tabs. Each is mounted when first needed, and then keeps its state. */
export const TabPanes = observer(<Key extends string>({ tabs, children }: Props<Key>) => (
  <Pager
    keys={tabs.keys}
    active={tabs.active}
    onSelect={tabs.select}
    renderPane={(key) => <Observer>{() => <>{children(key)}</>}</Observer>}
  />
));
