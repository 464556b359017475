/*
 * Checks that the app and the server agree on what a user may do in a club. For each situation
 * Omar is given his place in newly founded clubs, and what the menu, the footer and the discussion
 * offer him must match the table and be accepted by the server. Two more tests cover who can open
 * a private club and when staff may take a club over. The helpers act as named users through the
 * API, while signIn decides whose eyes the app's stores see with.
 */
import { render } from '@testing-library/react-native';
import {
  GroupCreateMeetPermission,
  GroupGateType,
  GroupType,
  GroupUserStatus,
  GroupVisibility,
  PICKLEBALL_SPORT_ID,
  UserPermissions,
} from 'contract';
import i18n from '~/common/i18n';
import stores from '~/stores';
import type { ApiUser } from '../../../test/api/user';
import { tryOffered } from '../../../test/offeredActions';
import { as, signIn } from '../../../test/pages';
import { mayAssumeAdmin } from './clubActions';
import { ClubPage } from './ClubPage';
import { ClubDetailDiscussion } from './discussion/ClubDetailDiscussion';
import { ClubUserFooter } from './footer/ClubUserFooter';
import { clubMenuEntries } from './menu/clubMenuEntries';

const LOS_ANGELES = 4;
const { Admin, Invited, Member, Request } = GroupUserStatus;
const { ManageExternalClub } = UserPermissions;

/**
 * How Omar stands to a club. All fields are optional, and an empty object makes him a visitor of
 * an ordinary club.
 */
interface Situation {
  status?: GroupUserStatus;
  isMuted?: boolean;
  /**
   * Spread last into the new club's body, so it can override defaults such as
   * enable_auto_approval.
   */
  club?: object;
  /**
   * Belongs to Omar as a user, not to the club, so the test grants it and found doesn't read it.
   */
  permission?: UserPermissions;
}

/** Sofia, who has every permission, founds a club, and Omar gets his place in it. */
async function found({ status, isMuted, club }: Situation) {
  const [sofia, omar] = [await as('sofia'), await as('omar')];
  const { id } = await sofia.send('POST', '/groups', {
    name: 'Palms Paddlers',
    community_id: LOS_ANGELES,
    sport_id: PICKLEBALL_SPORT_ID,
    enable_auto_approval: false,
    ...club,
  });
  const own = `/groups/${id}/users/${omar.id}`;
  // Member and Admin take two steps: Omar asks in his own name, then Sofia sets the final status
  // below. For Request the first step is all.
  if (status === Request || status === Member || status === Admin)
    await omar.send('PUT', own, { status: Request });
  // An invitation comes from Sofia alone, without a request before it.
  if (status === Invited) await sofia.send('PUT', own, { status });
  if (status === Member || status === Admin) await sofia.send('PUT', own, { status });
  // Comes last because muting needs a place in the club to exist.
  if (isMuted) await sofia.send('PUT', own, { is_mute: true });
  // Loaded through the app's store, so the group carries the flags of whoever is signed in. signIn
  // must therefore come before found.
  return (await stores.services.groups.group.loadGroupById(id)).model!;
}

/** What the other pages behind the entries send. */
const PAGES: Record<string, (omar: ApiUser, id: number) => Promise<unknown>> = {
  'groups:createActivity': (omar, id) =>
    omar.send('POST', '/meets', {
      name: 'Doubles',
      sport_id: PICKLEBALL_SPORT_ID,
      community_id: LOS_ANGELES,
      start_datetime: Math.floor(Date.now() / 1000) + 86_400,
      groups: [{ groupId: id }],
    }),
  'GroupInsightsOverlay:reports': (omar, id) =>
    omar.send('GET', `/groups/${id}/statistics/summary?timeframe=ALL_TIME`),
  'settings:settings': (omar, id) => omar.send('PUT', `/groups/${id}`, { description: 'New' }),
};

const external = { type: GroupType.External };
/**
 * Lets ordinary members invite others and create meets, which the rows with it show.
 */
const open = {
  gate_type: GroupGateType.MemberGated,
  create_meet_permission: GroupCreateMeetPermission.AdminMember,
};

// prettier-ignore
const SITUATIONS: [who: string, situation: Situation, menu: string, footer: string, discussion: string][] = [
  ['an admin', { status: Admin }, 'Invite friends, Create a meet, Post an announcement, Share, Reports, Settings, Leave club > Leave', 'Share, Invite friends', 'Write a post'],
  ['a member', { status: Member }, 'Ask a question, Share, Leave club > Leave', 'Share', 'Write a post'],
  ['a muted member', { status: Member, isMuted: true }, 'Share, Leave club > Leave', 'Share', ''],
  ['a member where members decide', { status: Member, club: open }, 'Invite friends, Create a meet, Ask a question, Share, Leave club > Leave', 'Share, Invite friends', 'Write a post'],
  ['somebody who asks to join', { status: Request, club: open }, 'Share', 'Request sent > Cancel request', ''],
  ['somebody invited', { status: Invited }, 'Share', 'Decline, Accept', ''],
  ['a visitor', {}, 'Share', 'Ask to join', ''],
  ['a visitor of a club that lets everybody in', { club: { enable_auto_approval: true } }, 'Share', 'Join club', ''],
  ['a follower of an external club', { status: Member, club: { ...external, ...open } }, 'Ask a question, Share, Leave club > Leave', 'Unfollow club', 'Write a post'],
  ['an admin of an external club without the permission', { status: Admin, club: external }, 'Ask a question, Share, Leave club > Leave', 'Unfollow club', 'Write a post'],
  ['staff in an external club', { club: external, permission: ManageExternalClub }, 'Create a meet, Post an announcement, Share, Reports, Settings', 'Follow club', 'Write a post'],
];

// The last three strings of a row are gathered in expected: the offers of the menu, the footer and
// the discussion, in that order.
test.each(SITUATIONS)('the server carries out all that %s is offered', async (_, situation, ...expected) => {
  await signIn('omar');
  const omar = await as('omar');
  if (situation.permission) {
    const { permission } = situation;
    await (await as('sofia')).send('PUT', `/users/${omar.id}/permissions`, { permission });
    // The grant was made on the server after Omar had signed in, so the user is loaded again to
    // bring it into the store.
    await stores.services.user.loadUser();
  }
  // found runs inside each callback, so the three surfaces don't share a club. Offers such as
  // leaving or accepting change Omar's place and would spoil the next surface.
  const menu = await tryOffered(async () => {
    const { primary, secondary } = clubMenuEntries(await found(situation));
    // The menu itself isn't rendered; its entries become the options of an action sheet, tiles
    // before links, which is also the order in the table.
    const options = [...primary, ...secondary].map(({ label, action }) => ({ text: i18n.s(label), action }));
    stores.services.app.ui.showActionSheet({ title: '', options });
  });
  const footer = await tryOffered(async () => {
    await render(<ClubUserFooter group={await found(situation)} place="members" />);
  });
  const discussion = await tryOffered(async () => {
    const group = await found(situation);
    await render(<ClubDetailDiscussion page={new ClubPage({ groupId: String(group.id) })} group={group} />);
  });
  const all = [menu, footer, discussion];
  expect(all.flatMap(({ refused }) => refused)).toEqual([]);
  // A surface that offers nothing joins to an empty string, as in the rows for visitors.
  expect(all.map(({ offered }) => offered.join(', '))).toEqual(expected);

  const club = await found(situation);
  const { primary, secondary } = clubMenuEntries(club);
  // Some entries merely open a page, so pressing them doesn't show whether the server accepts what
  // that page sends. Those requests are made here, one after another, in another new club. Labels
  // that PAGES doesn't list are skipped.
  for (const { label } of [...primary, ...secondary]) await PAGES[label]?.(omar, club.id);
});

test.each([
  ['whoever came by its link', 'omar', true, ['loaded', true]],
  ['a stranger', 'omar', false, ['private', false]],
  ['staff, who are told so', 'sofia', false, ['loaded', false]],
])('a private club opens without its token for %s', async (_, user, hasLink, expected) => {
  // Marcus founds the club, so neither Omar nor Sofia has a place in it.
  const marcus = await as('marcus');
  const club = { name: 'Palms Paddlers', community_id: LOS_ANGELES, sport_id: PICKLEBALL_SPORT_ID };
  const { id, access_token } = await marcus.send('POST', '/groups', {
    ...club,
    visibility: GroupVisibility.Private,
  });
  // Having fetched the club once with its token is all that sets the first case apart. The page
  // below gets only the id in each case.
  if (hasLink) await (await as(user)).send('GET', `/groups/${id}?access_token=${access_token}`);
  await signIn(user);
  const page = new ClubPage({ groupId: String(id) }, { checksAccess: true });
  await page.loader.load();
  const { state, value } = page.loader;
  // The value is tested first because a club that is refused may have none, and access then counts
  // as false.
  expect([state, value !== undefined && page.hasAccess(value)]).toEqual(expected);
});

test('staff can take over a club, but an external one only with its own permission', async () => {
  await signIn('omar');
  // Set in the store alone, as mayAssumeAdmin is only asked here and no takeover is sent. It
  // replaces the whole list, so Omar has no permission for external clubs and the second answer is
  // false.
  stores.states.user.permissions = [UserPermissions.AssumeAdmin];
  expect([mayAssumeAdmin(await found({})), mayAssumeAdmin(await found({ club: external }))]).toEqual([
    true,
    false,
  ]);
});
