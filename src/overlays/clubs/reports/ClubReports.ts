import { GroupStatisticsTimeframe } from 'contract';
import { observable } from 'mobx';
import { Loader } from '~/common/loading';
import stores from '~/stores';

/** The chosen timeframe, and the loading of its summary into the cached club. */
export class ClubReports {
  @observable accessor timeframe: GroupStatisticsTimeframe = GroupStatisticsTimeframe.AllTime;
  /** Its value is the timeframe of the club's cached summary. */
  readonly loader: Loader<GroupStatisticsTimeframe>;

  constructor(groupId: number) {
    this.loader = new Loader({
      load: async () => {
        const { timeframe } = this;
        const response = await stores.services.groups.group.getGroupStatistics(groupId, timeframe);
        return Object.assign(response, { model: timeframe, models: undefined });
      },
    });
  }

  /** The cached figures are for a different timeframe, and no request is in flight. */
  get isMissing(): boolean {
    return this.loader.hasFailed && this.loader.value !== this.timeframe;
  }

  readonly changeTimeframe = (timeframe: GroupStatisticsTimeframe) => {
    this.timeframe = timeframe;
    void this.loader.load();
  };
}
