import { observer } from 'mobx-react-lite';
import i18n from '~/common/i18n';
import { Images } from '~/components/ui';
import { ClosedPage } from './ClosedPage';

/** Replaces content that no longer exists. */
export const UnavailablePageSharedComponent = observer(({ onBack }: { onBack?: () => void }) => (
  <ClosedPage
    picture={Images._404()}
    pictureSize={230}
    title={i18n.s('UnavailablePageSharedComponent:title')}
    text={i18n.s('UnavailablePageSharedComponent:description')}
    onBack={onBack}
  />
));
