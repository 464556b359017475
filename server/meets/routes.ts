import { MeetParticipantTag, MOST_IDS } from '../../contract/index.ts';
import { atMost, orNull } from '../core/http/input.ts';
import type { Call } from '../core/http/call.ts';
import { conflict, notFound } from '../core/http/errors.ts';
import { need } from '../core/auth/permissions.ts';
import { unchanged } from '../core/http/reply.ts';
import type { Routes } from '../core/http/routes.ts';
import { recordViewer } from '../core/live/publish.ts';
import {
  existingMeet,
  hostedMeet,
  meetWithManagedMatches,
  requireVisibleMeet,
  visibleMeet,
  meetByCode,
} from './access.ts';
import { mayEditListing } from './editing/create.ts';
import { createMeets, saveMeet } from './editing/editor.ts';
import { cancelMeet, deleteMeet } from './editing/ending.ts';
import { addEntry, changeEntry, recordLastSeen, removeEntry, swapEntry } from './participants/entries.ts';
import { changeMeet, isFormerPlayer } from './changes.ts';
import { assignTeams, markMany, saveTeams } from './participants/bulk.ts';
import { matchRoutes } from './matches/routes.ts';
import { setRoutes } from './matches/sets.ts';
import { sheetRoutes } from './matches/sheets.ts';
import { addPicture, pictureRecords, removePicture } from './media.ts';
import { entryOf, isCollectorOf, isHostOf, isOwnAnswer } from './people.ts';
import { playerPageRoutes } from './lists/playerPages.ts';
import { promoteMeet } from './editing/promotion.ts';
import { entryRecord, entryRecords, meetRecord } from './records.ts';
import { checkSeenStatus, mayHaveWithdrawn } from './rules/answers.ts';
import { deviceIdIn, entryIn, type EntryChange } from './rules/entries.ts';
import { changedMeets, meetsFor } from './lists/search.ts';
import { MEET, meets, type Entry, type Meet } from './stored.ts';
import { writeEntry } from './participants/writeEntry.ts';

/** Responds with one meet, and registers the viewer for its live updates. */
function meetResponse(call: Call, meet: Meet) {
  const token = call.input.text('access_token');
  requireVisibleMeet(call, meet, token);
  recordViewer(MEET, meet.id, call.viewer.id);
  const record = meetRecord(meet, call.viewer, token);
  return record.hash === call.input.text('hash') ? unchanged() : record;
}

/** The meet in the request path, for its hosts and for staff who look after listings. */
function editableMeet(call: Call): Meet {
  const meet = existingMeet(call.id());
  need(isHostOf(meet, call.viewer) || mayEditListing(call.viewer, meet));
  return meet;
}

export function meetsRoutes(on: Routes): void {
  entryRoutes(on);
  matchRoutes(on);
  setRoutes(on);
  sheetRoutes(on);
  playerPageRoutes(on);

  on.get('/meets', ({ viewer, input }) => ({ meets: meetsFor(viewer, input) }));
  on.get('/meets/by-ids', ({ viewer, input }) => ({
    meets: changedMeets(viewer, atMost(input.integers('ids'), MOST_IDS), input),
  }));
  on.get('/meets/by-ref/:code', (call) => {
    const meet = meetByCode(call.param('code'));
    if (!meet) throw notFound();
    return meetResponse(call, meet);
  });
  on.get('/meets/:id', (call) => meetResponse(call, existingMeet(call.id())));

  on.post('/meets', ({ viewer, input }) => meetRecord(createMeets(viewer, input), viewer));
  on.put('/meets/:id', (call) =>
    meetRecord(saveMeet(editableMeet(call), call.viewer, call.input), call.viewer),
  );
  on.put('/meets/:id/cancellation', (call) => cancelMeet(hostedMeet(call), call.viewer));
  on.del('/meets/:id', (call) => {
    if (meets.get(call.id())) deleteMeet(editableMeet(call), call.viewer);
  });
  on.post('/meets/:id/promotion', (call) => promoteMeet(hostedMeet(call), call.viewer, call.input));

  on.get('/meets/:id/media', (call) => pictureRecords(visibleMeet(call), call.viewer));
  on.post('/meets/:id/media', (call) =>
    addPicture(visibleMeet(call), call.viewer, call.input.text('media_id') ?? ''),
  );
  on.del('/meets/:id/media/:media', (call) =>
    removePicture(visibleMeet(call), call.viewer, call.param('media')),
  );

  on.put('/meets/:id/teams', (call) => void saveTeams(meetWithManagedMatches(call), call.viewer, call.input));
  on.put('/meets/:id/player_scoring', (call) => {
    const isOn = call.input.flag('allow_player_scoring') ?? false;
    changeMeet(
      meetWithManagedMatches(call).id,
      { by: call.viewer.id },
      (meet) => void (meet.allow_player_scoring = isOn),
    );
  });
}

/** The entry as saved, whose status may differ from the requested one. */
const entryResponse = (call: Call, entry: Entry) => entryRecord(existingMeet(call.id()), entry, call.viewer);

/** The entry in the path. Whoever has withdrawn it without getting the response means the one they have now. */
function requestedEntry(call: Call, meet: Meet): Entry | null {
  const entry = meet.participants.find(({ id }) => id === call.id('entry'));
  return entry ?? (mayHaveWithdrawn(call.input) ? entryOf(meet, call.viewer.id) : null);
}

function enter(call: Call, wish: EntryChange) {
  const meet = visibleMeet(call);
  const held = entryOf(meet, wish.reference_id ?? 0);
  checkSeenStatus(held, wish.status, call.input, wish.reference_id === call.viewer.id);
  return entryResponse(call, addEntry(meet, call.viewer, wish, deviceIdIn(call.input)));
}

function entryRoutes(on: Routes): void {
  on.post('/meets/:id/participants', (call) => enter(call, entryIn(call.input.raw)));
  on.post('/meets/:id/participants/assignments', (call) => {
    const meet = assignTeams(meetWithManagedMatches(call), call.viewer, call.input);
    return { participants: entryRecords(meet, call.viewer) };
  });
  on.put('/meets/:id/participants/bulk', (call) => {
    const meet = markMany(hostedMeet(call), call.viewer, call.input);
    return { participants: entryRecords(meet, call.viewer) };
  });

  on.put('/meets/:id/participants/:entry', (call) => {
    const meet = visibleMeet(call);
    const entry = requestedEntry(call, meet);
    if (!entry) {
      if (mayHaveWithdrawn(call.input))
        return enter(call, { ...entryIn(call.input.raw), reference_id: call.viewer.id });
      // Withdrawn or removed since the user saw it.
      throw call.input.has('seen') ? conflict('changed_since') : notFound();
    }
    const wish = entryIn(call.input.raw, entry.tags);
    checkSeenStatus(entry, wish.status, call.input, isOwnAnswer(entry, call.viewer));
    return entryResponse(call, changeEntry(meet, call.viewer, entry.id, wish));
  });
  on.del('/meets/:id/participants/:entry', (call) => {
    const meet = visibleMeet(call);
    const entry = requestedEntry(call, meet);
    if (!entry) return;
    const isOwn = isOwnAnswer(entry, call.viewer);
    // They may have withdrawn already, without getting the response.
    if (isOwn && !isHostOf(meet, call.viewer) && isFormerPlayer(meet, entry)) return;
    checkSeenStatus(entry, null, call.input, isOwn);
    removeEntry(meet, call.viewer, entry.id);
  });
  on.put('/meets/:id/participants/:entry/last_seen', (call) =>
    recordLastSeen(visibleMeet(call), call.viewer, call.id('entry')),
  );
  on.put('/meets/:id/participants/:entry/swap', (call) =>
    entryResponse(
      call,
      swapEntry(visibleMeet(call), call.viewer, call.id('entry'), call.input.integer('user_id')),
    ),
  );
  on.put('/meets/:id/participants/:entry/payment', (call) => {
    const meet = visibleMeet(call);
    need(isHostOf(meet, call.viewer) || isCollectorOf(meet, call.viewer));
    const id = call.id('entry');
    if (!meet.participants.some((entry) => entry.id === id)) throw notFound();
    const payment_type = orNull(MeetParticipantTag, call.input.text('payment_type'));
    changeMeet(meet.id, { by: call.viewer.id }, (draft) => void writeEntry(draft, id, { payment_type }));
  });
}
