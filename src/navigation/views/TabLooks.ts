import type { IconName } from '~/common/colors';
import type { TabName } from '~/stores/navigation';

/** Each tab's title and icon. */
export const TabLooks: Record<TabName, { title: string; icon: IconName }> = {
  home: { title: 'common:home', icon: 'ico-home' },
  discover: { title: 'navigation:discover', icon: 'ico-search' },
  community: { title: 'navigation:community', icon: 'ico-news' },
  stats: { title: 'navigation:stats', icon: 'ico-chart' },
  inbox: { title: 'navigation:inbox', icon: 'ico-inbox' },
};
