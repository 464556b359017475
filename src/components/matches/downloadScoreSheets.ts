import { Configuration } from '~/common/configuration';
import { urlEncoded } from '~/common/utilities';
import { links } from '~/platform/links';
import stores from '~/stores';

/**
 * Opens the printable score sheets of a meet (`m`, its reference code) or a competition (`c`, its id).
 * The browser has no session, so private names and hidden draws need the access token.
 */
export async function downloadScoreSheets(
  kind: 'm' | 'c',
  id: string,
  accessToken: string | null | undefined,
): Promise<void> {
  const token = accessToken ? `&at=${urlEncoded(accessToken)}` : '';
  await links
    .open(`${Configuration.settings.API_BASE_URL}/export/score-sheets?${kind}=${urlEncoded(id)}${token}`)
    .catch(() => stores.services.app.ui.indicateError());
}
