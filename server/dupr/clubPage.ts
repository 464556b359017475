import { Reply } from '../core/http/reply.ts';
import type { Routes } from '../core/http/routes.ts';
import { siteFrame } from '../core/siteFrame.ts';

const TITLE = 'Club on DUPR';
const BODY = `<h1>${TITLE}</h1><p>This page stands in for the rating service. Results submitted here stay on this server.</p>`;

/** A stand-in for DUPR's club page, used unless the app's build is configured with the real site. */
export function clubPage(on: Routes): void {
  on.web.get(
    '/dashboard/browse/clubs/:club',
    () => new Reply(200, siteFrame('en', TITLE, BODY, true), { 'content-type': 'text/html; charset=utf-8' }),
  );
}
