/*
 * Tests the invitation logic through the app's real stores, and partly through the rendered page,
 * against a test backend whose failures and delays are set with `dev('PUT', 'faults', …)`. Each
 * test signs Marcus in, creates or finds a club, meet, chat or competition, and loads it into the
 * stores. The `invite` helper then builds an `Invitation` with players picked, and the test
 * submits it and compares the store, the backend or the recorded messages. Signing in has to come
 * first, since the later requests and store loads work on his behalf.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import {
  CompetitionParticipantRole,
  CompetitionTeamMemberStatus,
  GroupUserStatus,
  MeetParticipantStatus,
  MOST_TEAM_INVITATIONS,
} from 'contract';
import i18n from '~/common/i18n';
import stores from '~/stores';
import { Meet } from '~/stores/meets';
import { Player } from '~/stores/players';
import { as, dev, openPage } from '../../../test/pages';
import { chatNamed, clubNamed, competitionNamed } from '../../../test/sweep/find';
import { Invitation } from './Invitation';
import { createTarget } from './targets';

const { services, states } = stores;
const { Approved, Invited } = MeetParticipantStatus;

/** Signs Marcus in, and records the messages that he is shown. */
async function signIn() {
  await openPage('/overlays/settings', { user: 'marcus' });
  const messages: string[] = [];
  // Takes the place of the on-screen indicator. The returned array keeps filling up, so a test can
  // compare it after each submit.
  services.app.ui.setIndicatorRef({ alertMessage: (text) => messages.push(text), onRemove() {} });
  const [marcus, linh, hanh] = [await as('marcus'), await as('linh'), await as('hanh')];
  return { messages, marcus, linh, hanh };
}

/**
 * Picks by toggling, as the page does. A player who is among the target's initial picks is
 * therefore taken off the list instead of being added.
 */
function invite(context: string, id: string | number, userIds: number[] = [], teamId?: string) {
  const invitation = new Invitation(createTarget(context, String(id), teamId)!);
  for (const player of states.players.getByUserIds(userIds)) invitation.togglePlayer(player);
  return invitation;
}

async function hostMeet(settings = {}) {
  // Unix time in seconds, three days ahead: 3 × 86,400 = 259,200 seconds from now. The meet is
  // thus still to come when people are invited.
  const start_datetime = Math.floor(Date.now() / 1000) + 3 * 86_400;
  // The settings are spread last, so they can override any default as well as add fields such as
  // `groups`.
  const meet = { sport_id: 1, community_id: 1, start_datetime, duration: 3600, num_players: 8, ...settings };
  const { id } = await (await as('marcus')).send('POST', '/meets', meet);
  // Creating the meet over the API doesn't put it in the stores, so it is loaded before the model
  // is read from them.
  await services.meets.loadMeetById(id);
  return states.meets.getByMeetId(id)!;
}

async function loadCompetition(name: string) {
  const { id } = await competitionNamed(await as('marcus'), name);
  await services.competitions.competition.loadCompetitionById(id);
  // Returns the store's own model, not a copy, so a test can alter it and the invitation sees the
  // change.
  return states.competitions.getCompetitionById(id)!;
}

/**
 * Maps user ids to statuses. People who don't take part have no key, so `toEqual` on the result
 * also proves that nobody else is in the meet.
 */
const statusesIn = (meet: Meet) =>
  Object.fromEntries(meet.participants.map(({ referenceId, status }) => [referenceId, status]));

test('a club invites non-members, and reports failures once, also without the status map', async () => {
  const { messages, marcus, linh, hanh } = await signIn();
  const { id } = await clubNamed(marcus, 'Venice Dink Club');
  const club = (await services.groups.group.loadGroupById(id)).model!;
  // The wildcard matches the `users/status` path read further down as well as the paths of single
  // users. All three faults have to be used up by the end of the first submit, because the second
  // one is expected to succeed.
  await dev('PUT', 'faults', [{ path: `/groups/${id}/users/*`, status: 403, times: 3 }]);
  const invitation = invite('groups', id, [club.members[1]!.userId, linh.id, hanh.id]);
  await invitation.load();
  // The existing member was passed in too, but is unavailable and so missing from the picks.
  expect(invitation.picks.userIds).toEqual([linh.id, hanh.id]);

  await invitation.submit();
  // Two players fail, yet one message is expected.
  expect(messages).toEqual([expect.not.stringContaining('sent')]);
  await invitation.submit();
  expect(messages.slice(1)).toEqual(['Invites sent']);
  // Asks the backend instead of the store, to prove that the invitations really arrived.
  const byStatus = await marcus.send('GET', `/groups/${id}/users/status`);
  expect(byStatus[GroupUserStatus.Invited]).toEqual(expect.arrayContaining([linh.id, hanh.id]));
});

test('whoever could not be invited stays picked', async () => {
  const { marcus, linh, hanh } = await signIn();
  const { id } = await clubNamed(marcus, 'Venice Dink Club');
  await services.groups.group.loadGroupById(id);
  const invitation = invite('groups', id, [linh.id, hanh.id]);
  // Only Hanh's path fails, and the fault is spent after the first submit, so the same
  // `Invitation` can simply be submitted again.
  await dev('PUT', 'faults', [{ path: `/groups/${id}/users/${hanh.id}`, status: 503 }]);
  // Linh was invited and drops out of `picked`; Hanh remains for the retry. Array elements are
  // evaluated in order, so the keys are read after the submit has finished.
  expect([await invitation.submit(), [...invitation.picked.keys()]]).toEqual([false, [hanh.id]]);
  expect(await invitation.submit()).toBe(true);
});

test('somebody who joins a meet while picked keeps their place', async () => {
  const { linh, hanh } = await signIn();
  const meet = await hostMeet();
  const invitation = invite('meets', meet.id, [linh.id, hanh.id]);
  // Linh joins through her own client after she was picked, so the invitation still holds her when
  // the meet is reloaded.
  await linh.send('POST', `/meets/${meet.id}/participants`, {
    reference_type: 1,
    reference_id: linh.id,
    status: Approved,
  });
  await services.meets.loadMeetById(meet.id);
  // Read before submitting, to compare with her status afterwards. An invitation sent to her would
  // turn it into `Invited`.
  const joined = statusesIn(meet)[linh.id];
  await invitation.submit();
  expect(joined).not.toBe(Invited);
  expect(statusesIn(meet)).toMatchObject({ [linh.id]: joined, [hanh.id]: Invited });
});

test('going back with people picked asks first, since nobody has been invited yet', async () => {
  await signIn();
  const meet = await hostMeet();
  await openPage(`/overlays/invite-friends/meets/${meet.id}`, { user: 'marcus' });
  // Picks the first suggested player. Nothing is sent until "Send" is pressed.
  await fireEvent.press((await screen.findAllByLabelText(/^Invite /))[0]!);
  await fireEvent.press(screen.getByLabelText('Back'));
  await screen.findByText('Keep choosing');
  // The overlay has to stay open behind the question until "Discard" is pressed.
  expect(states.navigation.openOverlays).toHaveLength(1);
  await fireEvent.press(screen.getByText('Discard'));
  await waitFor(() => expect(states.navigation.openOverlays).toHaveLength(0));
});

test('going back while the invitations are being sent asks nothing', async () => {
  await signIn();
  const meet = await hostMeet();
  await openPage(`/overlays/invite-friends/meets/${meet.id}`, { user: 'marcus' });
  await fireEvent.press((await screen.findAllByLabelText(/^Invite /))[0]!);
  // The delay keeps the send action busy long enough for "Back" to be pressed in the middle of it.
  // It is set after the page has loaded, so that loading doesn't use it up.
  await dev('PUT', 'faults', [{ path: `/meets/${meet.id}/*`, delay: 1000, times: 1 }]);
  await fireEvent.press(screen.getByText('Send'));
  await fireEvent.press(screen.getByLabelText('Back'));
  // Without the busy check in the page, the picked player would still count as a new pick and
  // bring up the question.
  expect(screen.queryByText('Keep choosing')).toBeNull();
  await waitFor(() => expect(states.navigation.openOverlays).toHaveLength(0));
});

test('players of another level disappear as soon as the filter changes', async () => {
  await signIn();
  const invitation = invite('meets', (await hostMeet()).id);
  await invitation.load();
  expect(invitation.suggested.state).toBe('ready');
  invitation.filterByLevel(1);
  // Checked without awaiting anything after the filter change, so the rows have to be cleared at
  // once and not when the reply arrives.
  expect(invitation.suggested.items).toEqual([]);
});

test("a meet's club tags are saved only when they changed, also when the last one is removed", async () => {
  const { marcus, linh } = await signIn();
  const { id: groupId } = await clubNamed(marcus, 'Venice Dink Club');
  const tag = (await services.groups.group.loadGroupById(groupId)).model!.tags[0]!;
  const meet = await hostMeet({ groups: [{ groupId, groupTagIds: [tag.id] }] });
  // The spy still calls the real method, so the meet is updated and the last expectation can read
  // the result.
  const update = jest.spyOn(services.meets.meet.api, 'updateMeet');

  // The tag is among the initial picks and is submitted unchanged along with Linh, which must not
  // lead to an update of the meet.
  await invite('meets', meet.id, [linh.id]).submit();
  expect(update).not.toHaveBeenCalled();

  const invitation = invite('meets', meet.id);
  // The meet already has this tag, so toggling removes it and leaves nothing picked. Submitting is
  // still possible, because the invitation began with a pick.
  invitation.toggleTag(tag);
  expect(invitation.canSubmit).toBe(true);
  await invitation.submit();
  // Comparing the complete call list proves that there was one update, and that the empty tag list
  // was sent instead of being left out.
  expect(update.mock.calls).toEqual([[meet.id, { club_tags: { groupId, groupTagIds: [] }, silent: true }]]);
  expect(meet.groups[0]!.groupTagIds).toEqual([]);
});

test('in the meet editor only the draft invitations are replaced', async () => {
  await signIn();
  const user = (reference_id: number, more: object) => ({
    reference_type: 1,
    reference_id,
    is_draft: true,
    ...more,
  });
  const participants = [
    user(11, { is_host: true, status: Approved }),
    user(12, { status: Invited }),
    user(13, { status: Invited }),
  ];
  const draft = (states.meets.draftMeet = new Meet(states, { participants }));
  // The invitation starts with the draft invitations 12 and 13. Toggling 11 does nothing, as the
  // host is unavailable, 12 is removed and 14 is added. The picks are then 13 and 14, which
  // replace the old draft invitations while the host stays.
  await invite('upsert-meet', -1, [11, 12, 14]).submit();
  expect(statusesIn(draft)).toEqual({ 11: Approved, 13: Invited, 14: Invited });

  // Starts from 13 and 14; toggling removes 13 and adds 15.
  const left = invite('upsert-meet', -1, [13, 15]);
  // Leaving without submitting still applies the removal of 13, but doesn't add 15. Only 14 is
  // left beside the host.
  left.target.leave(left.picks);
  expect(statusesIn(draft)).toEqual({ 11: Approved, 14: Invited });
});

test('a chat adds new members', async () => {
  const { messages, marcus, hanh } = await signIn();
  const { id } = await chatNamed(marcus, 'Wednesday ladder crew');
  await services.channels.loadChannelById(id);
  // Marcus is in the chat already, so Hanh is the only one to be added.
  const invitation = invite('channels', id, [marcus.id, hanh.id]);
  await invitation.load();
  await invitation.submit();
  expect(messages).toEqual(['Players added']);
  // Looks the chat up as Hanh, who can find it once she is a member.
  expect(await chatNamed(hanh, 'Wednesday ladder crew')).toBeDefined();
});

test('a competition invites strangers; its teams take neither barred nor placed players', async () => {
  const { messages, linh, hanh } = await signIn();
  const competition = await loadCompetition('Harbor doubles cup');
  await invite('competitions', competition.id, [linh.id]).submit();
  expect(competition.getParticipantOfUser(linh.id)).toBeDefined();

  const agent = competition.participants.find(({ role }) => role === CompetitionParticipantRole.FreeAgent)!;
  // Set on the store's model only; the backend isn't told.
  agent.isEligible = false;
  const placed = competition.teamMembers.find((member) => member.isApproved && member.participant?.isUser)!;
  // One barred player, one who already has a place in a team, and Hanh, the only one of the three
  // who may be taken.
  const candidates = [agent.referenceId!, placed.participant!.referenceId!, hanh.id];
  await invite('competition-create-team', competition.id, candidates).submit();
  expect(competition.draffTeamParticipants.map(({ referenceId }) => referenceId)).toEqual([hanh.id]);
  // A new invitation for the same competition begins with the team drafted by the previous submit,
  // so Hanh is picked from the start.
  expect(invite('competition-create-team', competition.id).isPicked(hanh.id)).toBe(true);

  const team = (
    await services.competitions.team.createCompetitionTeam(competition.id, 'Late entry', null, [])
  ).model!;
  await invite('competition-team', competition.id, candidates, team.id).submit();
  const members = competition.teamMembers.filter(({ teamId }) => teamId === team.id);
  expect(members.map((member) => [member.participant?.referenceId, member.status])).toEqual([
    [hanh.id, CompetitionTeamMemberStatus.Invited],
  ]);
  // One message for each submit so far, in order: the competition, the team being created and the
  // existing team.
  expect(messages).toEqual(['Invites sent', 'Players added', 'Invites sent']);

  // Marcus organises, and has no team of his own.
  await invite('competition-team', competition.id, [linh.id]).submit();
  expect(messages.slice(3)).toEqual([expect.not.stringContaining('sent')]);
});

test('only as many players can be picked as the team may invite', async () => {
  const { messages } = await signIn();
  const competition = await loadCompetition('Harbor doubles cup');
  const { model: team } = await services.competitions.team.createCompetitionTeam(
    competition.id,
    'New',
    null,
    [],
  );
  const invitation = invite('competition-team', competition.id, [], team!.id);
  // Runs once more than the limit, so the last player must be refused. The ids have to differ,
  // since toggling the same player again would remove them.
  for (let count = 0; count <= MOST_TEAM_INVITATIONS; count++)
    invitation.togglePlayer(new Player(states, { user_id: 1e6 + count }));
  expect(invitation.picked.size).toBe(MOST_TEAM_INVITATIONS);
  expect(messages).toContain(i18n.s('common:too_many_invitations'));
});

test('the page is unavailable once its target is gone', async () => {
  await signIn();
  // No group has this id, so the page opens without a target to show.
  await act(() => services.navigation.post('/overlays/invite-friends/groups/999999'));
  expect(await screen.findByText(/This isn't here anymore/)).toBeTruthy();
});
