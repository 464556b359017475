import { observer } from 'mobx-react-lite';
import { Tabs } from '~/components/ui';
import type { PageTabs } from './PageTabs';

interface Props<Key extends string> {
  tabs: PageTabs<Key>;
  /** The colour of the indicator below the active title. */
  color?: string;
  /** For a coloured header. */
  onHead?: boolean;
}

/** The titles of a page's tabs. */
export const TabStrip = observer(<Key extends string>({ tabs, ...look }: Props<Key>) => (
  <Tabs {...look} tabs={tabs.items} active={tabs.active} onSelect={tabs.select} />
));
