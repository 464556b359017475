/*
 * Checks, for one kind of viewer at a time, that the actions offered on a schedule match an
 * expected list and that none of them is refused. openSchedule creates a new club and schedule by
 * requests, loads both into the stores and renders a week tile above the footer. The test signs
 * the viewer in first and then hands openSchedule to tryOffered, which reports what was offered
 * and what was refused.
 */
import { render } from '@testing-library/react-native';
import { GroupType, GroupUserStatus, MeetParticipantStatus, ScheduleContext } from 'contract';
import { tryOffered } from '../../../test/offeredActions';
import { as, signIn } from '../../../test/pages';
import { generateUUID } from '~/common/utilities';
import stores from '~/stores';
import { ScheduleDetailsFooter } from './detail/ScheduleDetailsFooter';
import { ScheduleMeets } from './meets/ScheduleMeets';
import { WeekTile } from './meets/WeekTile';

const { Approved, Spectator } = MeetParticipantStatus;

interface Situation {
  viewer?: string;
  /** In the club, which the viewer is otherwise not in. */
  membership?: GroupUserStatus;
  /** In the schedule. */
  role?: { is_host?: true; status: MeetParticipantStatus };
  clubType?: GroupType;
}

async function openSchedule({ viewer: name = 'linh', membership, role, clubType }: Situation) {
  const isOutside = clubType === GroupType.External;
  // The club's creator is sofia for an External club and marcus otherwise. In the last situation
  // sofia is also the viewer, so creator and viewer are the same person there.
  const [admin, viewer] = [await as(isOutside ? 'sofia' : 'marcus'), await as(name)];
  const club = { name: 'Net Gains', type: clubType, sport_id: 2, community_id: 4, visibility: 1 };
  const { id: clubId } = await admin.send('POST', '/groups', { ...club, enable_auto_approval: true });
  const own = `/groups/${clubId}/users/${viewer.id}`;
  // A club admin takes two requests: the viewer first joins as Member, then the creator raises
  // that same entry to Admin.
  if (membership) await viewer.send('PUT', own, { status: GroupUserStatus.Member });
  if (membership === GroupUserStatus.Admin) await admin.send('PUT', own, { status: membership });
  // The creator is a host in every situation, while the viewer is entered only when a role is
  // given. Both times are in seconds: 18 * 3600 is 18 hours and 86_400 is 24 hours.
  const schedule = await admin.send('POST', '/schedules', {
    id: generateUUID(),
    context: ScheduleContext.Group,
    context_id: clubId,
    frequency_unit: 2,
    start_time: 18 * 3600,
    publish_lead_time: 86_400,
    participants: [
      { reference_id: admin.id, is_host: true, status: Spectator },
      ...(role ? [{ reference_id: viewer.id, ...role }] : []),
    ],
  });
  await stores.services.groups.group.loadGroupById(clubId);
  const { model } = await stores.services.schedules.loadScheduleById(schedule.id);
  const meets = new ScheduleMeets(model!);
  // Index 3 is the fourth week. With fewer weeks the destructuring throws, and the test fails
  // here.
  const { start } = meets.weeks[3]!;
  await render(
    <>
      <WeekTile meets={meets} start={start} />
      <ScheduleDetailsFooter schedule={model!} onClose={async () => {}} />
    </>,
  );
}

const { Admin, Member } = GroupUserStatus;

// prettier-ignore
const SITUATIONS: [who: string, situation: Situation, offered: string][] = [
  ['a club admin', { membership: Admin }, 'Create now, More > Delete schedule > Remove, Pause, Edit'],
  ['a host', { membership: Member, role: { is_host: true, status: Spectator } }, 'More > Leave schedule > Confirm, Pause, Edit'],
  ['a player', { membership: Member, role: { status: Approved } }, 'Leave schedule > Confirm'],
  ['a member', { membership: Member }, ''],
  ['staff', { viewer: 'sofia' }, 'Pause'],
  ['staff in an outside club', { viewer: 'sofia', clubType: GroupType.External }, 'Create now, More > Delete schedule > Remove, Pause, Edit'],
];

test.each(SITUATIONS)(
  'the server carries out all that a schedule offers to %s',
  async (_, situation, expected) => {
    // The fallback name must equal the default viewer in openSchedule, or the signed-in user and
    // the one given a role would differ.
    await signIn(situation.viewer ?? 'linh');
    // A plain member is expected to see just the date button: slice(1) then leaves an empty array,
    // which joins to the empty string of that row.
    const { offered, refused } = await tryOffered(() => openSchedule(situation));
    // The first button is the week's date. The one below it is labelled "Create now: Tue, 12 Jan".
    expect(
      offered
        .slice(1)
        .map((text) => text.replace(/:.*/, ''))
        .join(', '),
    ).toBe(expected);
    expect(refused).toEqual([]);
  },
);
