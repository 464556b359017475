/*
 * Serves the search for coaches and the reading, creating, changing and deleting of profiles and
 * their pictures. Reading goes through maySeeCoach and changing through ownCoach, and coachRecord
 * turns what is stored into the answer. A profile starts inactive and without pictures; its owner
 * adds these and then activates it with a separate request.
 */
import { CoachStatus, MOST_COACH_PICTURES, sportsById, MAX_LENGTH } from '../../contract/index.ts';
import type { Call } from '../core/http/call.ts';
import { conflict, forbidden, invalid, notFound } from '../core/http/errors.ts';
import { oneOf, shortText, type Input } from '../core/http/input.ts';
import { users } from '../core/data/users.ts';
import { isSelf, need } from '../core/auth/permissions.ts';
import type { Routes } from '../core/http/routes.ts';
import { media } from '../media/index.ts';
import { coachRecord, maySeeCoach } from './records.ts';
import { coaches, type Coach } from './stored.ts';

/** The app attaches a replacement before it removes the old picture. */
const MOST_PICTURES = MOST_COACH_PICTURES + 1;

function existingCoach(call: Call): Coach {
  const coach = coaches.get(call.id());
  if (!coach) throw notFound();
  return coach;
}

/**
 * Existence is checked before ownership, so an unknown id is not found, while somebody else's
 * profile is refused.
 */
function ownCoach(call: Call): Coach {
  const coach = existingCoach(call);
  need(isSelf(call.viewer, coach.user_id));
  return coach;
}

/** Reads the editable fields, which exclude the sport and the pictures. */
function settingsIn(input: Input): Partial<Coach> {
  const texts = input.fields({ experience: 'text', rate: 'text', notes: 'text' });
  return Object.fromEntries(
    Object.entries(texts).map(([key, text]) => [key, shortText(text, MAX_LENGTH.text)]),
  );
}

function searchCoaches({ input, viewer }: Call) {
  // An empty list sets no condition, so a search without communities covers all of them.
  const [homes, sports] = [input.integers('community_ids'), input.integers('sport_ids')];
  const left = new Set(input.integers('exclude_user_ids'));
  const status = input.integer('status');
  // The collection matches the stored fields. Communities, exclusions and visibility depend on the
  // owner or the viewer, so they are checked one profile at a time afterwards. Owners seen last
  // come first, and the id settles ties so that the order is definite.
  const found = coaches
    .where({
      user_id: input.integer('user_id') ?? undefined,
      sport_id: sports.length ? sports : undefined,
      status: status == null ? undefined : oneOf(CoachStatus, status),
    })
    .filter(
      (coach) =>
        !left.has(coach.user_id) &&
        (!homes.length || users.get(coach.user_id)!.community_ids.some((id) => homes.includes(id))) &&
        maySeeCoach(viewer, coach),
    )
    .map(coachRecord)
    .toSorted((a, b) => b.last_seen - a.last_seen || a.id - b.id);
  return input.part(found);
}

export function coachesRoutes(on: Routes): void {
  on.get('/coaches', searchCoaches);

  on.get('/coaches/:id', (call) => {
    const coach = existingCoach(call);
    need(maySeeCoach(call.viewer, coach));
    return coachRecord(coach);
  });

  on.post('/coaches', ({ input, viewer }) => {
    const sport_id = input.integer('sport_id') ?? 0;
    if (!sportsById.has(sport_id)) throw invalid();
    // coachProfileOf takes the first profile for a user and sport, so a second one would not show
    // up there.
    if (coaches.first({ user_id: viewer.id, sport_id })) throw invalid('coach_exists');
    // The nulls come first so that texts from the request replace them; the owner, the sport, the
    // status and the media follow and cannot be overridden.
    const nothingYet = { experience: null, rate: null, notes: null };
    return coachRecord(
      coaches.add({
        ...nothingYet,
        ...settingsIn(input),
        user_id: viewer.id,
        sport_id,
        status: CoachStatus.Inactive,
        media: [],
      }),
    );
  });

  on.put('/coaches/:id', (call) => {
    const { id } = ownCoach(call);
    const status = call.input.integer('status');
    return coachRecord(
      coaches.patch(id, {
        ...settingsIn(call.input),
        ...(status != null && { status: oneOf(CoachStatus, status) }),
      }),
    );
  });

  on.del('/coaches/:id', (call) => {
    // An unknown id is passed over, so deleting twice succeeds; an existing profile still has to
    // be the viewer's own.
    if (coaches.get(call.id())) coaches.remove(ownCoach(call).id);
  });

  on.post('/coaches/:id/media', (call) => {
    const coach = ownCoach(call);
    const id = call.input.text('media_id') ?? '';
    const picture = media.get(id);
    if (!picture) throw invalid('no_such_picture');
    if (picture.created_by !== call.viewer.id) throw forbidden();
    // An attached picture skips both the limit and the write, so repeating a request works even
    // when the profile is full.
    if (!coach.media.includes(id)) {
      if (coach.media.length >= MOST_PICTURES) throw conflict('too_many_pictures');
      coaches.patch(coach.id, { media: [...coach.media, id] });
    }
    // The profile is read again because `coach` still has the list from before the patch.
    return coachRecord(coaches.get(coach.id)!).media.find((entry) => entry.media.id === id);
  });

  on.del('/coaches/:id/media/:media', (call) => {
    const coach = ownCoach(call);
    const left = coach.media.filter((id) => id !== call.param('media'));
    // Nothing is written if the picture was not attached.
    if (left.length !== coach.media.length) coaches.patch(coach.id, { media: left });
  });
}
