import type { Page } from '@playwright/test';
import axe from 'axe-core';
import { Colors } from '../contract/index.ts';

declare global {
  interface Window {
    axe: typeof axe;
  }
}

/** White on the brand's red is below 4.5:1, and accepted. */
const isWhiteOnRed = (data?: { fgColor?: string; bgColor?: string }) =>
  data?.fgColor === '#ffffff' && data.bgColor === Colors.RED.toLowerCase();

/** The serious and critical accessibility findings on what the page shows, one line per element. */
export async function axeFindings(page: Page): Promise<string[]> {
  // Once per load of the page: parsing the library takes as long as running it.
  if (!(await page.evaluate(() => 'axe' in window))) await page.evaluate(axe.source);
  const violations = await page.evaluate(async () => {
    const results = await window.axe.run(
      // Pages beneath the top one are inert. Each is checked when it is on top.
      { exclude: ['[inert]'] },
      {
        iframes: false,
        resultTypes: ['violations'],
        rules: { 'label-content-name-mismatch': { enabled: true } },
      },
    );
    return results.violations;
  });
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
