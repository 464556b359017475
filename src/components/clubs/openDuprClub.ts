/*
 * Builds the address from the configured base and the encoded id, and shows an error if opening it
 * is rejected.
 */
import { Configuration } from '~/common/configuration';
import { urlEncoded } from '~/common/utilities';
import { links } from '~/platform/links';
import stores from '~/stores';

/** Opens a club's page on the DUPR site. */
export function openDuprClub(duprId: string): void {
  const url = `${Configuration.settings.DUPR_BASE_URL}/dashboard/browse/clubs/${urlEncoded(duprId)}`;
  links.open(url).catch(() => stores.services.app.ui.indicateError());
}
