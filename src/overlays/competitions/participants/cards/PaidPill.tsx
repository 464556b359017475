import { CompetitionTeamIsPaid } from 'contract';
import i18n from '~/common/i18n';
import { Colors, StatusPill } from '~/components/ui';

/** Renders nothing until an organiser has marked the entry paid or unpaid. */
export function PaidPill({ mark }: { mark: CompetitionTeamIsPaid }) {
  if (mark === CompetitionTeamIsPaid.NA) return null;
  const isPaid = mark === CompetitionTeamIsPaid.Paid;
  return (
    <StatusPill
      label={i18n.s(isPaid ? 'meets:paid' : 'meets:unpaid')}
      color={isPaid ? Colors.GREEN : Colors.RED}
    />
  );
}
