import { ErrorCode, MeetType } from 'contract';
import i18n from '~/common/i18n';
import stores from '~/stores';
import type { Meet } from '~/stores/meets';

/** What a meet must not have when it is deleted. */
const reasonFor = (errorCode: string | undefined): string | null => {
  if (errorCode === ErrorCode.ExistingMatches) return i18n.s('meets:delete_failed.existing_matches');
  if (errorCode === ErrorCode.ExistingPayments) return i18n.s('meets:delete_failed.existing_payments');
  return null;
};

/** Asks for confirmation, and closes the page only after the server has deleted the meet. */
export function deleteMeet(meet: Meet, closePage: () => unknown): void {
  const isListing = meet.type === MeetType.Listing;
  stores.services.app.ui.confirm({
    body: i18n.s(`MeetDetailOverlay:delete_${isListing ? 'listing' : 'meet'}_popup_title`),
    yes: i18n.s('common:delete'),
    no: i18n.s('common:maybe_not'),
    onConfirm: () => deleteForEverybody(meet, closePage),
  });
}

async function deleteForEverybody({ id, type }: Meet, closePage: () => unknown): Promise<void> {
  const { app, meets } = stores.services;
  app.ui.toggleLoader(true);
  const { isSuccess, isOutdated, errorCode } = await meets.meet.deleteMeet(id, { silent: true });
  app.ui.toggleLoader(false);
  if (isOutdated) return;
  if (isSuccess) {
    const isListing = type === MeetType.Listing;
    app.ui.indicate(
      i18n.s(isListing ? 'MeetDetailOverlay:listing_deleted' : 'MeetDetailOverlay:meet_deleted'),
    );
    closePage();
    return;
  }
  const reason = reasonFor(errorCode);
  if (reason) app.ui.prompt({ body: reason });
  else app.ui.indicateError();
}
