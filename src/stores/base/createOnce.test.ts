import { GroupType, MeetParticipantStatus } from 'contract';
import { type Device, openDevice } from '../../../test/devices';
import { type BackEnd, startBackEnd } from '../../../test/server';

const DAY = 86_400;
const TENNIS = 2;
const USER = 1;
const { Invited } = MeetParticipantStatus;

let server: BackEnd;
let hana: Device;
let kim: Device;
beforeEach(async () => {
  server = await startBackEnd();
  [hana, kim] = [await openDevice(server), await openDevice(server)];
});
afterEach(async () => {
  for (const device of [hana, kim]) await device.close();
  await server.stop();
});

const tomorrow = () => Math.floor(Date.now() / 1000) + DAY;
const competition = { name: 'Cup', communityId: 4, sportId: TENNIS, duration: DAY };

/** Kim is invited to it. */
function draftMeet() {
  const invited = { reference_type: USER, reference_id: kim.userId, status: Invited, is_draft: true };
  const { participants } = hana.services.meets.generateNewMeet().parseJson({ participants: [invited] });
  return Object.assign(hana.services.meets.generateNewMeet(), { startDateTime: tomorrow(), participants });
}

/** What the server holds: the names of the meets, and the number of notices about them. */
async function seenBy({ services, states }: Device) {
  await services.meets.loadUserMeets();
  await services.notifications.getNotifications();
  return [states.meets.meets.map(({ name }) => name), states.notifications.notifications.length];
}

test('a request that the browser repeats creates one meet, and invites once', async () => {
  hana.networkFaults = async (send, { method }) => {
    if (method === 'POST') await send();
    return send();
  };
  await hana.services.meets.meet.saveMeet(Object.assign(draftMeet(), { name: 'Doubles' }));
  expect(await seenBy(kim)).toEqual([['Doubles'], 1]);
});

test('trying again after a lost response creates nothing twice, and keeps what was changed meanwhile', async () => {
  const { competitions, groups, meets } = hana.services;
  const [meet, cup] = [draftMeet(), competitions.generateNewCompetition()];
  Object.assign(cup, { ...competition, startDateTime: tomorrow() });
  const club = groups.resetNewGroup(GroupType.Standard);
  Object.assign(club, { communityId: 4, sportId: TENNIS });
  const createAll = async (name: string) => {
    for (const draft of [meet, cup, club]) draft.name = name;
    return [
      await meets.meet.saveMeet(meet),
      await competitions.competition.saveCompetition(cup),
      await groups.group.saveGroup(club.id),
    ].map(({ isSuccess }) => isSuccess);
  };

  hana.networkFaults = async (send, { method }) => {
    const response = await send();
    if (method === 'POST') throw new TypeError('Failed to fetch');
    return response;
  };
  expect(await createAll('First try')).toEqual([false, false, false]);
  hana.networkFaults = (send) => send();
  expect(await createAll('Second try')).toEqual([true, true, true]);

  expect(await seenBy(kim)).toEqual([['Second try'], 1]);
  await competitions.loadUserCompetitions();
  await groups.loadUserGroups();
  const { states } = hana;
  expect(states.competitions.competitions.map(({ name }) => name)).toEqual(['Second try']);
  expect(states.groups.joinedGroups.map(({ name }) => name)).toEqual(['Second try']);
});
