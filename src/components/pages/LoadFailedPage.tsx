/*
 * Fills ClosedPage with the failure message and adds a retry button below the text.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { verticalScale } from '~/common/scaling';
import { Button, Images } from '~/components/ui';
import { ClosedPage } from './ClosedPage';

interface Props {
  /**
   * A press changes nothing on this page itself; the owner has to repeat the request and replace
   * the page when it succeeds.
   */
  onRetry: () => void;
  /**
   * When left out, ClosedPage closes the top page.
   */
  onBack?: () => void;
}

/** Shown when a page's request failed, so it is unknown whether the content exists. */
export const LoadFailedPage = observer(({ onRetry, onBack }: Props) => (
  <ClosedPage
    picture={Images._404()}
    pictureSize={170}
    title={i18n.s('kit:failed.title')}
    text={i18n.s('kit:failed.text')}
    onBack={onBack}
  >
    <Button
      size="sm"
      iconLeft="ico-reset"
      label={i18n.s('common:retry')}
      onPress={onRetry}
      style={styles.retry}
    />
  </ClosedPage>
));

const styles = StyleSheet.create({ retry: { marginTop: verticalScale(10) } });
