/*
 * Maps the HTTP routes for club tags to the tag operations and turns the results into records for
 * the reply. Reading goes through clubInside and is narrowed to what the caller may see, while
 * changes go through administeredClub.
 */
import type { Call } from '../core/http/call.ts';
import { need } from '../core/auth/permissions.ts';
import type { Routes } from '../core/http/routes.ts';
import { administeredClub, clubInside } from './access.ts';
import type { ClubTag } from './clubs.ts';
import { seesTagHolders, tagRecord, tagsFor } from './records.ts';
import { createTag, deleteTag, giveTag, orderTags, tagOf, takeTag, updateTag } from './tags.ts';

/** Labels that administrators give to members. */
export function tagRoutes(on: Routes): void {
  const tagIn = (call: Call) => tagOf(administeredClub(call).club, call.param('tag'));
  // The change is an argument of this call, so it has already been made when administeredClub runs
  // again here.
  const reply = (call: Call, tag: ClubTag) => tagRecord(administeredClub(call).club, tag);

  on.get('/groups/:id/tags', (call) => {
    const access = clubInside(call);
    return tagsFor(access).map((tag) => tagRecord(access.club, tag, seesTagHolders(access)));
  });
  on.get('/groups/:id/tags/:tag/users', (call) => {
    const access = clubInside(call);
    need(seesTagHolders(access));
    // Looks the tag up among the visible ones only, so a hidden tag gives the same not found error
    // as one that does not exist.
    return tagRecord(access.club, tagOf({ ...access.club, tags: tagsFor(access) }, call.param('tag'))).users;
  });

  on.post('/groups/:id/tags', (call) => reply(call, createTag(administeredClub(call).club, call.input)));
  on.put('/groups/:id/tags/update/order', (call) => {
    const { club } = administeredClub(call);
    return orderTags(club, call.input.texts('tag_ids')).tags.map((tag) => tagRecord(club, tag));
  });
  on.put('/groups/:id/tags/:tag', (call) =>
    reply(call, updateTag(administeredClub(call).club, tagIn(call), call.input)),
  );
  // Passes the raw id rather than using tagIn, so deleting a tag that is already gone is not an
  // error.
  on.del('/groups/:id/tags/:tag', (call) => deleteTag(administeredClub(call).club, call.param('tag')));

  on.put('/groups/:id/tags/:tag/users/:user', (call) =>
    reply(
      call,
      giveTag(administeredClub(call).club, tagIn(call), call.id('user'), call.input.integer('expired_at')),
    ),
  );
  on.del('/groups/:id/tags/:tag/users/:user', (call) => {
    takeTag(administeredClub(call).club, call.param('tag'), call.id('user'));
  });
}
