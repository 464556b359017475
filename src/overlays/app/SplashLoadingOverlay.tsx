/*
 * Puts the yellow splash into an overlay and colours the status bar to match.
 */
import { Colors } from '~/common/colors';
import { BaseOverlay } from '~/components/base';
import { SplashLoading } from './SplashLoading';

export default class SplashLoadingOverlay extends BaseOverlay {
  override statusBarColor = Colors.YELLOW;

  override template() {
    return <SplashLoading />;
  }
}
