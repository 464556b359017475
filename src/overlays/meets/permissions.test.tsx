import { render } from '@testing-library/react-native';
import { MeetParticipantStatus as Status, MeetParticipantType, UserRelationsType } from 'contract';
import type { ApiUser } from '../../../test/api/user';
import { tryOffered } from '../../../test/offeredActions';
import { as, signIn } from '../../../test/pages';
import { clubNamed } from '../../../test/sweep/find';
import { BaseOverlay } from '~/components/base';
import stores from '~/stores';
import { MeetDetailFooterComponent } from './footer/MeetDetailFooterComponent';
import { MeetMenu } from './page/MeetMenu';
import { MeetPage } from './page/MeetPage';
import { ListHeader } from './participants/list/ListHeader';
import { ParticipantsTab } from './participants/ParticipantsTab';

const { Approved, Declined, Invited, Maybe, Waitlist } = Status;
const { User } = MeetParticipantType;

interface Situation {
  viewer?: string;
  /** The viewer's answer. Without one they aren't in the meet. */
  answer?: Status;
  isInvited?: boolean;
  /** What the host makes of them. */
  role?: { is_host?: true; is_coach?: true; is_referee?: true; is_payment_collector?: true };
  isCancelled?: boolean;
  /** The viewer has blocked the host, and both are in the meet's club. */
  hasBlocked?: boolean;
  meet?: object;
}

async function createMeet(host: ApiUser, viewer: ApiUser, situation: Situation) {
  const { answer, isInvited, role, isCancelled, hasBlocked, meet } = situation;
  const groups = hasBlocked ? [{ groupId: (await clubNamed(host, 'Cầu lông Sao Mai')).id }] : [];
  const { id } = await host.send('POST', '/meets', {
    name: 'Doubles',
    sport_id: 1,
    community_id: 1,
    start_datetime: Math.floor(Date.now() / 1000) + 3 * 86_400,
    num_players: 4,
    auto_approval: true,
    allow_plus_one: true,
    fee_type: 2,
    fee_amount: 5,
    groups,
    ...meet,
  });
  const entries = `/meets/${id}/participants`;
  const entry = { ref_type: User, ref_id: viewer.id };
  if (isInvited) await host.send('POST', entries, { ...entry, status: Invited });
  if (answer != null) await viewer.send('POST', entries, { ...entry, status: answer });
  if (role) {
    const { participants } = await host.send('GET', `/meets/${id}`);
    const own = participants.find((each: { reference_id: number }) => each.reference_id === viewer.id);
    await host.send('PUT', `${entries}/${own.id}`, role);
  }
  if (isCancelled) await host.send('PUT', `/meets/${id}/cancellation`);
  return (await stores.services.meets.loadMeetById(id)).model!;
}

const going = { answer: Approved };

// prettier-ignore
const SITUATIONS: [who: string, situation: Situation, menu: string, footer: string, participants: string][] = [
  ['a host', { ...going, role: { is_host: true } }, 'Payments, Copy to a new meet, Edit meet, Cancel meet > Cancel meet', "Can't go > Leave meet, Share, Bring a +1", 'Invite friends, Share'],
  ['a host of a cancelled meet', { ...going, role: { is_host: true }, isCancelled: true }, 'Payments, Copy to a new meet, Delete meet > Delete', '', ''],
  ['a coach', { ...going, role: { is_coach: true } }, 'Report meet', "Can't go > Leave meet, Invite, Bring a +1", 'Invite friends, Message hosts'],
  ['a referee', { ...going, role: { is_referee: true } }, 'Report meet', "Can't go > Leave meet, Share, Bring a +1", 'Invite friends, Message hosts'],
  ['the payment collector', { ...going, role: { is_payment_collector: true } }, 'Payments, Report meet', "Can't go > Leave meet, Share, Bring a +1", 'Invite friends, Message hosts, Add a payment method so players know how to pay you.'],
  ['a player', going, 'Report meet', "Can't go > Leave meet, Share, Bring a +1", 'Invite friends, Message hosts'],
  ['somebody on the waitlist', { answer: Waitlist, meet: { num_players: 0 } }, 'Report meet', "Can't go > Leave, Share, Bring a +1", 'Invite friends, Message hosts'],
  ['somebody who asks to join', { ...going, meet: { auto_approval: false } }, 'Report meet', 'Message the host, Requested > Cancel request', 'Invite friends, Message hosts'],
  ['somebody invited', { isInvited: true }, 'Report meet', "Can't go, Maybe, Accept", 'Invite friends, Message hosts'],
  ['somebody invited to coach', { isInvited: true, role: { is_coach: true } }, 'Report meet', "Can't go, Accept", 'Invite friends, Message hosts'],
  ['somebody undecided', { answer: Maybe }, 'Report meet', 'Maybe, Join meet', 'Invite friends, Message hosts'],
  ['somebody who declined', { isInvited: true, answer: Declined }, 'Report meet', 'Maybe, Join meet', 'Invite friends, Message hosts'],
  ['somebody else', {}, 'Report meet', 'Maybe, Join meet', 'Invite friends, Message hosts'],
  ['a club member who has blocked the host', { hasBlocked: true }, 'Report meet', "Can't go", 'Invite friends'],
  ['staff', { viewer: 'sofia' }, 'Act as admin, Report meet', 'Maybe, Join meet', 'Invite friends, Message hosts'],
];

test.each(SITUATIONS)('the server carries out all that %s is offered', async (_, situation, ...expected) => {
  const { viewer: name = 'linh' } = situation;
  const [host, viewer] = [await as('hanh'), await as(name)];
  await signIn(name);
  if (situation.hasBlocked)
    await stores.services.user.relations.addRelation(UserRelationsType.Block, host.id);
  const menu = await tryOffered(async () =>
    new MeetMenu(await createMeet(host, viewer, situation), () => {}).open(),
  );
  const footer = await tryOffered(async () => {
    const meet = await createMeet(host, viewer, situation);
    const page = new MeetPage({ meetId: String(meet.id) }, new BaseOverlay());
    await render(<MeetDetailFooterComponent page={page} meet={meet} />);
  });
  const participants = await tryOffered(async () => {
    const meet = await createMeet(host, viewer, situation);
    const page = new MeetPage({ meetId: String(meet.id) }, new BaseOverlay());
    await render(<ListHeader tab={new ParticipantsTab(page, meet)} />);
  });
  const all = [menu, footer, participants];
  expect(all.flatMap(({ refused }) => refused)).toEqual([]);
  expect(all.map(({ offered }) => offered.join(', '))).toEqual(expected);
});
