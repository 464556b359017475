/** The server for `growth.ts`: the demo world multiplied, in a process of its own so that its CPU time can be read. */
import { randomUUID } from 'node:crypto';
import { CompetitionStatus } from '../../contract/index.ts';
import { competitions } from '../../server/competitions/index.ts';
import { openSession } from '../../server/core/auth/sessions.ts';
import { transaction } from '../../server/core/data/db.ts';
import { users } from '../../server/core/data/users.ts';
import { createServer } from '../../server/server.ts';
import { clubs } from '../../server/groups/index.ts';
import { meets } from '../../server/meets/index.ts';
import { counted } from '../../server/statistics/counted.ts';
import { saveCommunities } from '../../server/users/index.ts';

/**
 * The demo world itself counts as one of these, since the loop below starts at 1 and adds 99
 * copies.
 */
const FACTOR = 100;
const DAY = 86400;

const server = await createServer({ port: 0, world: 'full' });
const world = {
  users: users.where({}),
  clubs: clubs.where({}),
  meets: meets.where({}),
  competitions: competitions.where({}),
  matches: counted.where({}),
};

// The copies keep their communities but move to other years, so that tables grow while a day's lists keep
// their length.
for (let copy = 1; copy < FACTOR; copy++)
  transaction(() => {
    // Odd copies move forward and even ones back, in steps of 400 days: copy 1 by +400, copy 2 by
    // -400, copy 3 by +800, copy 99 by +20,000.
    const shift = (copy % 2 ? 1 : -1) * Math.ceil(copy / 2) * 400 * DAY;
    const earlier = copy * 3600;
    for (const user of world.users) {
      // The undefined id replaces the one that the spread brings along, and the copy's number
      // keeps emails and usernames distinct.
      const added = users.add({
        ...user,
        id: undefined,
        email: `${copy}.${user.email}`,
        username: `${user.username}.${copy}`,
        last_seen: user.last_seen - earlier,
      });
      saveCommunities(added, user.community_ids, user.active_community_id);
    }
    for (const club of world.clubs)
      clubs.add({
        ...club,
        id: undefined,
        ref_code: `${club.ref_code}${copy}`,
        updated_at: club.updated_at - earlier,
      });
    for (const meet of world.meets)
      meets.add({
        ...meet,
        id: undefined,
        reference_code: `${meet.reference_code}${copy}`,
        start_datetime: meet.start_datetime + shift,
        end_datetime: meet.end_datetime + shift,
      });
    // Competitions keep their dates. Their status keeps the copies out of the list that
    // `growth.ts` requests, which asks for open and started ones.
    for (const competition of world.competitions)
      competitions.add({ ...competition, id: randomUUID(), status: CompetitionStatus.Ended });
    // Matches move only into the past, copy 2 by 800 days.
    for (const match of world.matches)
      counted.add({ ...match, id: randomUUID(), time: match.time - copy * 400 * DAY });
  });

// Answers any message with the CPU time of this thread alone. The parent asks only after the
// message below, when this listener is in place.
process.on('message', () => process.send!(process.threadCpuUsage()));
process.on('disconnect', () => process.exit());
// Sent last, so that the counts include the copies and the parent measures nothing of their
// making.
process.send!({
  url: server.url,
  token: openSession(users.first({ email: 'linh@demo.test' })!.id, 'bench'),
  size: `${users.count()} users, ${meets.count()} meets, ${competitions.count()} competitions`,
});
