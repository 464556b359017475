import { observable, observableRef, runInAction } from 'mobx';
import { Colors } from '~/common/colors';
import { TransitionConfig, TransitionTypes } from '~/common/transitions';
import { BaseOverlay } from '~/components/base';
import type { Group } from '~/stores/groups';
import type { GolfChoice, Meet } from '~/stores/meets';
import { ComponentState } from '~/stores/navigation';
import { ClubContent } from './ClubContent';
import { FailedContent } from './FailedContent';
import { JoinSheet } from './JoinSheet';
import { MeetContent } from './MeetContent';
import { NotFoundContent } from './NotFoundContent';

/** The page below is on top again before it hears of the success. */
const BACK_ON_TOP = 500;

/** Codes always hold a letter, ids never do. */
const isCode = (codeOrId: string) => Number.isNaN(Number(codeOrId));

/** Asks for what a club or a meet has to know of whoever joins. */
export default class JoinOverlay extends BaseOverlay {
  override componentName = 'JoinOverlay';
  override statusBarColor = Colors.BLACK;
  override transitionIn = new TransitionConfig(TransitionTypes.FADE_IN);
  override transitionOut = new TransitionConfig(TransitionTypes.FADE_OUT);
  @observable accessor loading = true;
  /** The server has not told anything about the club: it may well be there. */
  @observable accessor hasFailed = false;
  @observableRef accessor group: Group | null = null;
  @observableRef accessor meet: Meet | null = null;

  override async init() {
    await this.find();
  }

  private readonly find = async () => {
    runInAction(() => {
      this.loading = true;
      this.hasFailed = false;
    });
    const { context, contextId } = this.route.data;
    const group = context === 'club' ? await this.findClub(String(contextId)) : null;
    const meet = context === 'meet' ? this.findMeet(String(contextId)) : null;
    runInAction(() => {
      this.group = group;
      this.meet = meet ?? null;
      this.loading = false;
    });
  };

  private async findClub(codeOrId: string): Promise<Group | null> {
    const { services, states } = this.stores;
    if (isCode(codeOrId)) {
      const { model, isWorthRetrying } = await services.groups.loadGroupByRefCode(codeOrId);
      this.hasFailed = isWorthRetrying;
      return model ?? null;
    }
    const id = Number(codeOrId);
    const { isSuccess } = await services.groups.loadGroupById(id);
    const group = states.groups.getByGroupId(id) ?? null;
    this.hasFailed = !isSuccess && !group;
    return group;
  }

  /** The answer that led here has loaded it. */
  private findMeet(codeOrId: string): Meet | undefined {
    const { meets } = this.stores.states;
    return isCode(codeOrId) ? meets.getByMeetRef(codeOrId) : meets.getByMeetId(codeOrId);
  }

  private readonly onSuccess = async (golf?: GolfChoice) => {
    await this.close();
    setTimeout(() => this.route.data.onSuccess?.(golf), BACK_ON_TOP);
  };

  private renderContent() {
    if (this.group) return <ClubContent group={this.group} onSuccess={this.onSuccess} />;
    if (this.meet) return <MeetContent meet={this.meet} onSuccess={this.onSuccess} />;
    return this.hasFailed ? <FailedContent onRetry={this.find} /> : <NotFoundContent />;
  }

  override template() {
    return (
      <JoinSheet
        isLoading={this.loading}
        isLeaving={this.componentState === ComponentState.TransitionOut}
        at={this.group || this.meet ? 'foot' : 'middle'}
        onClose={this.close}
      >
        {this.renderContent()}
      </JoinSheet>
    );
  }
}
