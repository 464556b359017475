import { ScheduleParticipantStatus } from 'contract';
import { scheduleFooterView, type ScheduleViewer } from './scheduleFooterView';

const player = {
  isHost: false,
  isCoach: false,
  isPaymentCollector: false,
  status: ScheduleParticipantStatus.Approved,
};
const host = { ...player, isHost: true };
const collector = { ...player, isPaymentCollector: true, status: ScheduleParticipantStatus.Spectator };
const viewOf = (viewer: Partial<ScheduleViewer>) =>
  scheduleFooterView({ isClubAdmin: false, isStaff: false, own: undefined, hostCount: 1, ...viewer });

test.each([
  ['a club admin', { isClubAdmin: true }, null, ['pause', 'edit'], ['delete']],
  [
    'a club admin who plays',
    { isClubAdmin: true, own: player },
    'player',
    ['pause', 'edit'],
    ['leave', 'delete'],
  ],
  ['the only host', { own: host }, 'host', ['pause', 'edit'], []],
  ['one of two hosts', { own: host, hostCount: 2 }, 'host', ['pause', 'edit'], ['leave']],
  ['staff', { isStaff: true }, 'staff', ['pause'], []],
  ['staff who coach', { isStaff: true, own: { ...player, isCoach: true } }, 'coach', ['pause'], []],
  ['a collector who does not play', { own: collector }, null, ['leave'], []],
])('the footer for %s', (_, viewer, status, buttons, menu) => {
  expect(viewOf(viewer)).toEqual({ status, buttons, menu });
});

test('anyone else gets no footer', () => {
  expect(viewOf({})).toBeNull();
});
