import { MeetParticipantStatus, MeetParticipantTag } from 'contract';
import { paymentSections } from './paymentSections';

const { Approved, Declined, Invited, Waitlist } = MeetParticipantStatus;
const { Cash, FeeWaived, Paid, Refunded } = MeetParticipantTag;
const PEOPLE = [
  { id: 1, name: 'Dan', status: Approved, tags: [FeeWaived], teamId: 'red' },
  { id: 2, name: 'Bo', status: Approved, tags: [Cash], teamId: null },
  { id: 3, name: 'Ánh', status: Waitlist, tags: [], teamId: 'red' },
  { id: 4, name: 'Cy', status: Invited, tags: [], teamId: null },
  { id: 5, name: 'Eli', status: Approved, tags: [Refunded], teamId: null },
  { id: 6, name: 'Abe', status: Declined, tags: [Paid], teamId: 'red' },
  { id: 7, name: 'Al', status: Declined, tags: [Cash], teamId: null },
  { id: 0, name: 'An', status: Declined, tags: [], teamId: null },
].map((entry) => ({ ...entry, isDeclined: entry.status === Declined }));

test.each([
  [{}, 'waitlisted: Ánh; confirmed: Bo,Dan,Eli; cant_go: Abe,An'],
  [{ grouping: 'by_teams' as const }, 'red: Ánh,Dan; unassigned: Bo,Eli; cant_go: Abe,An'],
  [{ notPaid: true }, 'waitlisted: Ánh; confirmed: Bo'],
  [{ receiptOnly: true }, 'confirmed: Bo,Dan; cant_go: An'],
  [{ receiptOnly: true, notPaid: true }, 'confirmed: Bo'],
])('sections with %j', (options, expected) => {
  const sections = paymentSections(PEOPLE as never, {
    grouping: 'by_status',
    receiptOnly: false,
    notPaid: false,
    hasReceipt: (id) => id < 3,
    ...options,
  });
  const lines = [...sections].map(([key, people]) => `${key}: ${people.map(({ name }) => name).join()}`);
  expect(lines.join('; ')).toBe(expected);
});
