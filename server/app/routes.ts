/*
 * Registers the routes that concern the app as a whole: variables, slugs, metrics and the assuming
 * of admin roles. The handlers only read the input, check access where needed and turn results
 * into replies; the work is done by the functions they call.
 */
import { UserPermissions } from '../../contract/index.ts';
import { notFound } from '../core/http/errors.ts';
import { Reply } from '../core/http/reply.ts';
import { may, need } from '../core/auth/permissions.ts';
import type { Routes } from '../core/http/routes.ts';
import { findSlug } from '../core/data/slugs.ts';
import { assumeAdmin } from './assume.ts';
import { sportMetrics, communityMetrics } from './metrics.ts';
import { serverVariables } from './variables.ts';

export function appRoutes(on: Routes): void {
  // The app's reachability probe wants exactly 200.
  on.open.get('', () => new Reply(200, {}));
  // Without keys, the default set of variables is sent.
  on.open.get('/variables', ({ input }) => serverVariables(input.texts('keys')));

  on.open.get('/slugs/:slug', (call) => {
    const holder = findSlug(call.param('slug'));
    if (!holder) throw notFound();
    return holder.kind === 'user' ? { user_id: holder.object_id } : { group_id: holder.object_id };
  });

  on.open.get('/communities/:id/features', (call) => ({ metrics: communityMetrics(call.id()) }));
  on.put('/admin/assume', ({ viewer, input }) => {
    // Must come first, since assumeAdmin does not check the permission itself.
    need(may(viewer, UserPermissions.AssumeAdmin));
    assumeAdmin(viewer, input);
  });

  on.get('/sports/metrics', () => sportMetrics());
  on.get(
    '/sports/:id/features',
    (call) => sportMetrics()[call.id()] ?? { players_count: 0, groups_count: 0 },
  );
}
