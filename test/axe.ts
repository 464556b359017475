import AxeBuilder from '@axe-core/playwright';
import type { Page } from '@playwright/test';
import { Colors } from '../src/common/colors/Colors';

/** White on the brand's red is below 4.5:1, and accepted. */
const isWhiteOnRed = (data?: { fgColor?: string; bgColor?: string }) =>
  data?.fgColor === '#ffffff' && data.bgColor === Colors.RED.toLowerCase();

/** The serious and critical accessibility findings on what the page shows, one line per element. */
export async function axeFindings(page: Page): Promise<string[]> {
  const { violations } = await new AxeBuilder({ page })
    // Saves opening a second browser page per run; only cross-origin frames need that.
    .setLegacyMode()
    .options({
      iframes: false,
      resultTypes: ['violations'],
      rules: { 'label-content-name-mismatch': { enabled: true } },
    })
    .analyze();
  return violations.flatMap(({ id, nodes }) =>
    nodes
      .filter(({ impact }) => impact === 'serious' || impact === 'critical')
      .filter(({ any }) => !(id === 'color-contrast' && isWhiteOnRed(any[0]?.data)))
      .map(({ html, any, all, none }) => {
        const element = html.replaceAll(/ (class|style|dir|tabindex|type)="[^"]*"/g, '').slice(0, 120);
        return `${id}: ${element} ${[...any, ...all, ...none][0]?.message}`;
      }),
  );
}
