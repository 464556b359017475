/*
 * Decides what a press on a link does by the kind of its match. Web and e-mail addresses go to an
 * action sheet with one option to open and one to copy; everything else goes straight to
 * `openAddress`. That function tries the app's own navigation first, and the system second.
 */
import { Colors, type IconName } from '~/common/colors';
import i18n from '~/common/i18n';
import { copyText } from '~/platform/clipboard';
import { links } from '~/platform/links';
import type { StoresServices } from '~/stores/StoresServices';
import type { LinkMatch } from './findLinks';

interface Option {
  address: string;
  text: string;
}

/** Opens links to our own site in the app, and passes all others to the system. */
export async function openAddress(address: string, { app }: StoresServices): Promise<void> {
  try {
    // Both conditions must hold to stop here: an address of our own that the app does not manage
    // to open, so that `open` resolves to false, still goes to the system.
    if (app.url.isOwn(address) && (await app.url.open(address))) return;
    await links.open(address);
  } catch {
    // No installed app handles this URL.
  }
}

/** Dials phone numbers at once; for an address, asks whether to open or copy it. */
export function onAutolinkPress(url: string, match: LinkMatch, services: StoresServices): void {
  // The two options carry separate addresses, because an e-mail link opens with "mailto:" but is
  // copied without it.
  const offer = (title: string, opening: Option & { icon: IconName }, copying: Option & { done: string }) =>
    services.app.ui.showActionSheet({
      title,
      options: [
        {
          key: '1',
          icon: opening.icon,
          iconColor: Colors.BLUE,
          text: opening.text,
          textColor: Colors.BLUE,
          // The promise can be dropped because `openAddress` catches its own failures.
          action: () => void openAddress(opening.address, services),
        },
        {
          key: '2',
          icon: 'ico-copy',
          text: copying.text,
          textColor: Colors.BLACKGRAY,
          action: async () => {
            // Awaited first, so that the confirmation does not appear if copying fails.
            await copyText(copying.address);
            services.app.ui.indicate(copying.done);
          },
        },
      ],
    });

  const { email } = match;
  // Matches of custom rules have no `email` and carry the rule's own type, so "min-num-phone"
  // reaches the last branch with its "tel:" URL, just like "phone".
  if (match.getType() === 'url')
    offer(
      url,
      { address: url, text: i18n.s('common:open_link'), icon: 'ico-globe' },
      { address: url, text: i18n.s('common:copy_link'), done: i18n.s('common:link_copied') },
    );
  else if (email)
    offer(
      email,
      { address: `mailto:${email}`, text: i18n.s('common:send_email'), icon: 'ico-envelope' },
      { address: email, text: i18n.s('common:copy_email'), done: i18n.s('common:email_copied') },
    );
  else void openAddress(url, services);
}
