import i18n from '~/common/i18n';
import { EmptyState, Images } from '~/components/ui';

/** The empty state of match lists, partners and rankings. */
export const MatchHistoryEmpty = () => (
  <EmptyState
    picture={Images.ranking()}
    title={i18n.s('MatchHistory:empty.title')}
    text={i18n.s('StatsSection:empty.body')}
  />
);
