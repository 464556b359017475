/*
 * Tests the activities pane below its components: which activities are visible, how cached meets
 * override loaded ones, and how paging and late responses behave. The model and stores are real,
 * and just the service call that loads activities is mocked. The tests share those global stores,
 * so openPane resets the mock before each use.
 */
import { type ClubActivityRecord, type ClubMeetActivityRecord, MeetPrivacy } from 'contract';
import i18n from '~/common/i18n';
import { getCurrentTimestamp } from '~/common/time';
import { participantSummary } from '~/components/clubs/activities/activityFacts';
import stores from '~/stores';
import { ClubPage } from '../ClubPage';
import { ClubActivities } from './ClubActivities';
import { pastActivities, upcomingActivities } from './visibleActivities';
import { configure } from 'mobx';

const DAY = 86_400;
const { Private, Public } = MeetPrivacy;

/**
 * Builds a public one-hour meet that starts the given number of days from now. With -1 it ended 23
 * hours ago, well outside the 60-second margin that the past query keeps.
 */
function meet(id: number, days: number, more: object = {}) {
  const start_datetime = getCurrentTimestamp() + days * DAY;
  return {
    context: 'meet',
    id,
    privacy: Public,
    start_datetime,
    duration: 3600,
    end_datetime: start_datetime + 3600,
    ...more,
  } as ClubActivityRecord;
}

const idsOf = (activities: readonly ClubActivityRecord[]) => activities.map(({ id }) => id);

function openPane() {
  // Lets the tests assign observables directly, such as the user id, without wrapping them in
  // actions.
  configure({ enforceActions: 'never' });
  i18n.init('en');
  const [group] = stores.states.groups.merge([{ id: 1 }]);
  const model = new ClubActivities({ page: new ClubPage({ groupId: '1' }), group: group! });
  // Spying again on the same method returns the existing mock, so its calls and queued answers
  // must be cleared for the counts below to start at zero.
  const load = jest.spyOn(stores.services.groups.group, 'loadGroupActivities').mockReset();
  return { model, load, shown: () => idsOf(model.days.flatMap(({ data }) => data)) };
}

/**
 * Without models this is a failed response. An empty array would still be a success, because
 * arrays are truthy.
 */
const answer = (models?: ClubActivityRecord[]) => ({ isSuccess: Boolean(models), models }) as never;

test('an outsider sees a private meet only while it is upcoming and they take part', () => {
  const joined = { privacy: Private, user_participant: {} };
  const all = [
    meet(1, 3),
    meet(2, 2, { privacy: Private }),
    meet(3, 1, joined),
    meet(4, -1, joined),
    meet(5, -2),
  ];
  // Meet 3 is private but joined, so the outsider sees it. Meet 4 is joined as well, yet it has
  // ended, and for the past taking part makes no difference.
  expect([upcomingActivities(all, false), pastActivities(all, false)].map(idsOf)).toEqual([[3, 1], [5]]);
  expect([upcomingActivities(all, true), pastActivities(all, true)].map(idsOf)).toEqual([
    [3, 2, 1],
    [4, 5],
  ]);
});

test('upcoming activities follow the cached meet when it is moved or fills up', async () => {
  const { model, load, shown } = openPane();
  const { meets, user } = stores.states;
  user.userId = 7;
  load.mockResolvedValue(answer([meet(1, 1), meet(2, 2)]));
  await model.show('open');
  const players = [7, 8].map((id) => ({ id, reference_type: 1, reference_id: id, status: 1 }));
  const { start_datetime, duration } = meet(1, 3) as ClubMeetActivityRecord;
  const summary = () => {
    const found = model.days.flatMap(({ data }) => data).find(({ id }) => id === 1);
    return participantSummary(found as ClubMeetActivityRecord, true);
  };
  // The loaded record puts meet 1 a day ahead and meet 2 two days ahead. The cached copy moves
  // meet 1 to day three, so it must now sort after meet 2 without another request.
  meets.merge([{ id: 1, start_datetime, duration, participants: players.slice(0, 1) }]);
  expect([shown(), summary()]).toEqual([[2, 1], '1 joining']);
  meets.merge([{ id: 1, participants: players }], true);
  expect([shown(), summary()]).toEqual([[2, 1], '2 joining']);
});

test('the past is paged beyond hidden activities and a failure, with one time bound', async () => {
  const { model, load, shown } = openPane();
  // Ids 0 to 18 are private and 19 to 21 public, newest first. The first page of ten is therefore
  // entirely hidden, and the second shows just its last item.
  const history = Array.from({ length: 22 }, (_, id) =>
    meet(id, -1 - id, { privacy: id < 19 ? Private : Public }),
  );
  load.mockImplementation(async (_id, _from, _to, _kinds, _types, skip, limit) =>
    answer(history.slice(skip, skip! + limit!)),
  );
  await model.show('past');
  expect(shown()).toEqual([19]);

  load.mockResolvedValueOnce(answer());
  await model.loadMore();
  await model.retry();
  await model.loadMore();
  expect(shown()).toEqual([19, 20, 21]);
  // Argument 5 is the offset. One call of show fetches 0 and 10 to find a visible row, the failure
  // and its retry both ask for 20, and the last loadMore sends nothing because the list is
  // complete.
  expect(load.mock.calls.map((call) => call[5])).toEqual([0, 10, 20, 20]);
  // Argument 2 is the upper time bound, which has to be identical in every request or the offsets
  // would shift.
  expect(new Set(load.mock.calls.map((call) => call[2])).size).toBe(1);
});

test.each(['open', 'past'] as const)(
  'on the %s tab a late response to an earlier filter is ignored',
  async (tab) => {
    const { model, load, shown } = openPane();
    const days = tab === 'open' ? 1 : -1;
    const late = Promise.withResolvers<never>();
    load.mockReturnValueOnce(late.promise).mockResolvedValueOnce(answer([meet(2, days)]));
    const first = model.show(tab);
    await model.show(tab, 'meets');
    // The earlier request is answered last, and awaiting its show call makes sure that the answer
    // has been processed before the check.
    late.resolve(answer([meet(1, days)]));
    await first;
    expect(shown()).toEqual([2]);
  },
);
