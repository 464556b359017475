import { randomUUID } from 'node:crypto';
import {
  MeetFeeType,
  MeetParticipantStatus,
  MeetParticipantType,
  MeetPrivacy,
  PlayerAgeGroup,
  PlayerGender,
  PromoteMeetAudience,
  sportsById,
} from '../../contract/index.ts';
import { PICKLEBALL } from '../api/kudos';
import type { NotificationRow } from './NotificationRow';
import { inHours, ROUTES, type Scene } from './Scene';

const { Approved, Declined, Invited, Requested, Spectator, Waitlist } = MeetParticipantStatus;
const PUBLIC = { privacy: MeetPrivacy.Public };

const row = (kind: string, title: RegExp, cause: NotificationRow['cause'], more?: Partial<NotificationRow>) =>
  ({ kind, title, cause, route: ROUTES.meet, ...more }) satisfies NotificationRow;

/** The other user sets these RSVP statuses, in turn, on the reader's meet. */
const answered =
  (...statuses: MeetParticipantStatus[]) =>
  async (scene: Scene) => {
    const meet = await scene.meet(scene.reader, { ...PUBLIC, auto_approval: statuses[0] === Approved });
    for (const status of statuses) await scene.answer(meet, scene.other, scene.other, status);
  };

/** The host decides about the reader's place. */
const decided =
  (...statuses: MeetParticipantStatus[]) =>
  async (scene: Scene) => {
    const meet = await scene.joinedMeet();
    for (const status of statuses) await scene.answer(meet, scene.other, scene.reader, status);
  };

const GOLF = [...sportsById.values()].find(({ key }) => key === 'golf')!.id;
const GUEST = { ref_type: MeetParticipantType.PlusOne };

/** The host decides about the reader's guest. */
const guestDecided =
  (status: MeetParticipantStatus, asked: MeetParticipantStatus = Approved) =>
  async (scene: Scene) => {
    const auto_approval = asked === Approved;
    const meet = await scene.joinedMeet({ num_players: 8, allow_plus_one: true, auto_approval });
    const { id } = await scene.answer(meet, scene.reader, scene.reader, asked, GUEST);
    await scene.other.send('PUT', `/meets/${meet.id}/participants/${id}`, { status });
  };

const edited = (change: () => object) => async (scene: Scene) => {
  await scene.other.send('PUT', `/meets/${(await scene.joinedMeet()).id}`, change());
  await scene.settle();
};

async function clubMeet(scene: Scene, fields?: object) {
  const club = await scene.joinedClub();
  return scene.meet(scene.other, { groups: [{ groupId: club.id, groupTagIds: [] }], ...fields });
}

const PARTICIPANTS = { tab: /^(Participants|Players)/ };

export default [
  row('invitedToMeet', /invited you to play/, async (scene) =>
    scene.answer(await scene.meet(scene.other), scene.other, scene.reader, Invited),
  ),
  row('newRole', /^You're hosting/, (scene) =>
    clubMeet(scene, {
      participants: [{ reference_id: scene.reader.id, is_host: true, status: Spectator }],
    }),
  ),
  row('lostRole', /no longer hosting/, async (scene) => {
    const meet = await scene.joinedMeet();
    for (const is_host of [true, false])
      await scene.answer(meet, scene.other, scene.reader, Approved, { is_host });
  }),
  row('newClubMeet', /^New in/, (scene) => clubMeet(scene)),
  row('promotedMeet', /^Pickleball: Example/, async (scene) =>
    scene.other.send('POST', `/meets/${(await clubMeet(scene)).id}/promotion`, {
      audience: PromoteMeetAudience.GROUP,
      sport_level_ids: [null, ...sportsById.get(PICKLEBALL)!.levels.map(({ id }) => id)],
      genders: [null, ...Object.values(PlayerGender)],
      age_groups: [null, ...Object.values(PlayerAgeGroup)],
    }),
  ),
  row('joinedMeet', /is playing/, answered(Approved), { ...PARTICIPANTS, text: 'Marcus' }),
  row('askedToJoinMeet', /wants to join/, answered(Requested), { ...PARTICIPANTS, text: 'Marcus' }),
  row(
    'acceptedRole',
    /is coming/,
    async (scene) => {
      const meet = await scene.meet(scene.reader);
      await scene.answer(meet, scene.reader, scene.other, Invited, { is_coach: true });
      await scene.answer(meet, scene.other, scene.other, Spectator);
    },
    { ...PARTICIPANTS, text: 'Marcus' },
  ),
  row('leftMeet', /can't make it/, answered(Approved, Declined), { ...PARTICIPANTS, text: 'Confirmed' }),
  row('gotSpot', /You're in/, decided(Waitlist, Approved)),
  row('waitlisted', /waitlist/, decided(Waitlist)),
  // Whoever was taken off the list loses access, by design.
  row('notInMeet', /No spot/, decided(Declined), { text: 'This meet is private' }),
  row(
    'notInMeet',
    /No spot/,
    async (scene) => {
      const meet = await scene.joinedMeet();
      const entry = await scene.answer(meet, scene.other, scene.reader, Approved);
      await scene.other.send('DELETE', `/meets/${meet.id}/participants/${entry.id}`);
    },
    { state: 'removed from a private meet', text: 'This meet is private' },
  ),
  row('declinedPlayer', /host didn't accept/, async (scene) => {
    const meet = await scene.meet(scene.other, { ...PUBLIC, auto_approval: false });
    await scene.answer(meet, scene.reader, scene.reader, Requested);
    await scene.answer(meet, scene.other, scene.reader, Declined);
  }),
  row('guestGotSpot', /Your guest is in/, async (scene) => {
    const meet = await scene.joinedMeet({ num_players: 2, allow_plus_one: true, auto_approval: true });
    await scene.answer(meet, scene.other, scene.other, Approved);
    await scene.answer(meet, scene.reader, scene.reader, Waitlist, GUEST);
    await scene.other.send('PUT', `/meets/${meet.id}`, { num_players: 3 });
  }),
  row('guestWaitlisted', /Your guest is on the waitlist/, guestDecided(Waitlist)),
  row('guestNotInMeet', /No spot for your guest/, guestDecided(Declined)),
  row('declinedGuest', /guest this time.*didn't accept/, guestDecided(Declined, Requested)),
  row('newCollector', /You collect/, async (scene) =>
    scene.answer(
      await scene.joinedMeet({ fee_type: MeetFeeType.PerPax, fee_amount: 5 }),
      scene.other,
      scene.reader,
      Approved,
      { is_payment_collector: true },
    ),
  ),
  row(
    'changedMeet',
    /has changed/,
    edited(() => ({ start_datetime: inHours(8), location: { name: 'Pier courts' } })),
    { text: 'Pier courts' },
  ),
  row('lostTeeTime', /Choose another tee time/, async (scene) => {
    const slots = [8 * 3600, 9 * 3600];
    const golf = { sport_id: GOLF, start_datetime: inHours(48), slots, auto_approval: true };
    const meet = await scene.meet(scene.other, { ...golf, ...PUBLIC });
    await scene.answer(meet, scene.reader, scene.reader, Approved, { slot: slots[0] });
    await scene.other.send('PUT', `/meets/${meet.id}`, { slots: slots.slice(1) });
    await scene.settle();
  }),
  row(
    'openedTeeTime',
    /A spot opened/,
    async (scene) => {
      const slots = [8 * 3600, 9 * 3600];
      const golf = { sport_id: GOLF, start_datetime: inHours(48), slots, auto_approval: true };
      const meet = await scene.meet(scene.other, { ...golf, ...PUBLIC });
      const path = `/meets/${meet.id}/participants`;
      const reserve = (slot: number) =>
        scene.other.send('POST', path, { id: randomUUID(), ref_type: 2, status: Approved, slot });
      const spots = [];
      for (const slot of slots) for (let n = 0; n < 4; n++) spots.push(await reserve(slot));
      await scene.answer(meet, scene.reader, scene.reader, Approved, { slot: slots[0] });
      await scene.other.send('DELETE', `${path}/${spots.at(-1).id}`);
    },
    { text: 'Tee time and caddie' },
  ),
  row('cancelledMeet', /was canceled/, async (scene) =>
    scene.other.send('PUT', `/meets/${(await scene.joinedMeet()).id}/cancellation`, {}),
  ),
  row('cancelledMeets', /and 1 more meet were canceled/, (scene) =>
    scene.closedAccount(async (host) => {
      for (const hours of [5, 6]) await scene.joinedMeet({ start_datetime: inHours(hours) }, host);
    }),
  ),
  // The next admin of the club hosts its weekly meets.
  row('tookOverMeet', /^You're hosting/, (scene) =>
    scene.closedAccount(async (host) =>
      host.send('POST', '/schedules', {
        id: randomUUID(),
        name: scene.name,
        context: 'group',
        context_id: (await scene.joinedClub(host)).id,
        frequency_unit: 2,
        start_time: 18 * 3600,
        publish_lead_time: 14 * 86400,
        duration: 7200,
        participants: [{ reference_type: 1, reference_id: host.id, status: Approved, is_host: true }],
      }),
    ),
  ),
];
