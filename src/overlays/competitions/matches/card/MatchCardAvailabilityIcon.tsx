import { CompetitionMatchParticipantStatus as Status } from 'contract';
import i18n from '~/common/i18n';
import { Colors, SvgIcon } from '~/components/ui';

export function MatchCardAvailabilityIcon({ status }: { status: Status | undefined }) {
  if (status === undefined || status === Status.Unknown) return null;
  if (status === Status.Available)
    return <SvgIcon name="ico-check-circle" size={13} color="#1F8C4B" label={i18n.s('matches:can_go')} />;
  if (status === Status.Maybe)
    return (
      <SvgIcon name="ico-question-circle" size={13} color={Colors.ORANGE} label={i18n.s('common:maybe')} />
    );
  return <SvgIcon name="ico-close-fill" size={13} color={Colors.RED} label={i18n.s('common:cant_go')} />;
}
