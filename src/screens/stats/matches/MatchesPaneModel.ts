import { PagedList } from '~/common/paging';
import { BaseComponentModel } from '~/components/base';
import type { ActivitySummary } from '~/stores/statistics';

export class MatchesPaneModel extends BaseComponentModel {
  readonly list = new PagedList<ActivitySummary>({
    load: ({ offset, limit }) =>
      this.stores.services.statistics.getActivityHistory(this.stores.states.user.userId!, offset, limit),
    keyOf: ({ contextType, contextId }) => `${contextType}.${contextId}`,
    pageSize: 10,
  });

  readonly load = this.list.load;
}
