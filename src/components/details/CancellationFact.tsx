import i18n from '~/common/i18n';
import { Fact } from './Fact';

interface Props {
  /** In seconds before the start; 0 without a deadline. */
  threshold: number;
  isOff?: boolean;
}

/** Until when players can cancel. */
export const CancellationFact = ({ threshold, isOff }: Props) =>
  threshold > 0 ? (
    <Fact
      icon="ico-close"
      text={i18n.s('MeetDetailOverlay:cancellation_threshold_info', { hours: threshold / 3600 })}
      isOff={isOff}
    />
  ) : null;
