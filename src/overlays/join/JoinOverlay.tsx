/*
 * Opens the join form for a club or a meet, found by the id or reference code in the route. A club
 * goes through a Loader that init starts, while a meet is looked up in the store as the overlay is
 * created. renderContent then picks the form, the error with a retry, or the notice that nothing
 * was found.
 */
import { Colors } from '~/common/colors';
import { Loader } from '~/common/loading';
import { TransitionConfig, TransitionTypes } from '~/common/transitions';
import { BaseOverlay } from '~/components/base';
import type { GolfChoice, Meet } from '~/stores/meets';
import { ComponentState } from '~/stores/navigation';
import { ClubContent } from './ClubContent';
import { FailedContent } from './FailedContent';
import { OverlaySheet } from '~/components/pages/OverlaySheet';
import { MeetContent } from './MeetContent';
import { NotFoundContent } from './NotFoundContent';

/** Lets the page below return to the top before it is notified of the success. */
const BACK_ON_TOP = 500;

/** Codes always contain a letter, ids never do. */
const isCode = (codeOrId: string) => Number.isNaN(Number(codeOrId));

interface RouteData {
  context: 'club' | 'meet';
  contextId: string;
  onSuccess?: (golf?: GolfChoice) => void;
}

/** Asks for the details that a club or a meet requires for joining. */
export default class JoinOverlay extends BaseOverlay<RouteData> {
  override statusBarColor = Colors.BLACK;
  override transitionIn = new TransitionConfig(TransitionTypes.FADE_IN);
  override transitionOut = new TransitionConfig(TransitionTypes.FADE_OUT);
  /**
   * Field initialisers run from top to bottom, so this must stay above the club loader and the
   * meet lookup, which both read it.
   */
  private readonly codeOrId = String(this.route.data.contextId);
  private readonly isForClub = this.route.data.context === 'club';
  /**
   * "ab12" is not a number and is loaded as a code, while "345" is loaded as an id and can also be
   * looked up in the store.
   */
  private readonly club = isCode(this.codeOrId)
    ? new Loader({ load: () => this.stores.services.groups.loadGroupByRefCode(this.codeOrId) })
    : new Loader({
        load: () => this.stores.services.groups.loadGroupById(Number(this.codeOrId)),
        cached: () => this.stores.states.groups.getByGroupId(Number(this.codeOrId)),
      });
  /** The previous page has already loaded it. */
  private readonly meet = this.route.data.context === 'meet' ? this.findMeet() : undefined;

  override async init() {
    if (this.isForClub) await this.club.load();
  }

  private findMeet(): Meet | undefined {
    const { meets } = this.stores.states;
    return isCode(this.codeOrId) ? meets.getByMeetRef(this.codeOrId) : meets.getByMeetId(this.codeOrId);
  }

  /** A cached club may lack its current questions, so the form waits for the response. */
  private get isLoading(): boolean {
    return this.isForClub && !this.club.isSettled;
  }

  private get group() {
    // Stays undefined while loading even if a cached club exists, because ClubContent builds its
    // answers once, when it is created.
    return this.isForClub && !this.isLoading ? this.club.value : undefined;
  }

  private readonly onSuccess = async (golf?: GolfChoice) => {
    await this.close();
    // This is not awaited: the forms' onSuccess resolves when the overlay has closed, before the
    // callback runs.
    setTimeout(() => this.route.data.onSuccess?.(golf), BACK_ON_TOP);
  };

  private renderContent() {
    if (this.group) return <ClubContent group={this.group} onSuccess={this.onSuccess} />;
    if (this.meet) return <MeetContent meet={this.meet} onSuccess={this.onSuccess} />;
    return this.club.hasFailed ? <FailedContent onRetry={this.club.load} /> : <NotFoundContent />;
  }

  override template() {
    return (
      <OverlaySheet
        isLoading={this.isLoading}
        isLeaving={this.componentState === ComponentState.TransitionOut}
        at={this.group || this.meet ? 'foot' : 'middle'}
        onClose={this.close}
      >
        {this.renderContent()}
      </OverlaySheet>
    );
  }
}
