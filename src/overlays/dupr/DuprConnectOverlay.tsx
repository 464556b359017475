/*
 * Walks the user through linking an account, one pane at a time. The intro leads to the login
 * form, a posted token to syncing, and the response to success or failure; a retry starts again at
 * the intro. `pane` is the only state, and it also decides what the caller is told at the end.
 */
import { observable } from 'mobx';
import { Colors } from '~/common/colors';
import { TransitionConfig, TransitionTypes } from '~/common/transitions';
import { timeout } from '~/common/utilities';
import { BaseOverlay } from '~/components/base';
import { IntroPane } from './IntroPane';
import { LoginPane } from './LoginPane';
import { FailedPane, SuccessPane, SyncingPane } from './OutcomePanes';

type Pane = 'intro' | 'form' | 'syncing' | 'success' | 'failed';

/** DUPR needs a moment before it accepts a new token. */
const LOGIN_DELAY = 1000;

/** Connects the user's DUPR account: they log in on DUPR's page, which posts a token to the app. */
export default class DuprConnectOverlay extends BaseOverlay {
  override statusBarColor = Colors.DARKBLUE;
  override transitionIn = new TransitionConfig(TransitionTypes.FADE_IN_UP);
  override transitionOut = new TransitionConfig(TransitionTypes.FADE_OUT_DOWN_BIG);
  @observable accessor pane: Pane = 'intro';

  private get loginPage(): string {
    return this.stores.states.app.duprLoginEndpoint;
  }

  private readonly show = (pane: Pane) => (this.pane = pane);

  /**
   * Without a login page there is nothing to show in the form, so the failure comes at once.
   */
  private readonly onConnect = () => this.show(this.loginPage ? 'form' : 'failed');

  private readonly onRetry = () => this.show('intro');

  /** The route's callback learns whether the account is linked now. */
  private readonly onClose = async () => {
    // Only the success pane counts as linked: closing the intro or the form reports false. The
    // callback waits until this page has closed, so it may close the page beneath.
    const isLinked = this.pane === 'success';
    await this.close();
    this.route.callback?.(isLinked);
  };

  private readonly onLoggedIn = async (userToken: string) => {
    // The page may post more than once. The first token leaves the form pane at once, before
    // anything is awaited, so later ones are dropped.
    if (this.pane !== 'form') return;
    this.show('syncing');
    await timeout(LOGIN_DELAY);
    const { isSuccess } = await this.stores.services.dupr.onLogin(userToken, { silent: true });
    this.show(isSuccess ? 'success' : 'failed');
  };

  private readonly onDuprSupport = () => this.stores.services.navigation.post('/overlays/dupr/support');

  override template() {
    // Syncing gets no close handler, so the outcome is known before the user can leave through a
    // pane. The failed pane offers only a retry, which leads back to the intro and its close
    // button.
    switch (this.pane) {
      case 'intro':
        return <IntroPane onConnect={this.onConnect} onClose={this.onClose} />;
      case 'form':
        return (
          <LoginPane
            uri={this.loginPage}
            onLoggedIn={this.onLoggedIn}
            onClose={this.onClose}
            onHelp={this.onDuprSupport}
          />
        );
      case 'syncing':
        return <SyncingPane />;
      case 'success':
        return <SuccessPane userId={this.stores.states.user.userId} onDone={this.onClose} />;
      case 'failed':
        return <FailedPane onRetry={this.onRetry} />;
    }
  }
}
