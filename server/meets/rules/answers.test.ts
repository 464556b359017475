import { MeetParticipantStatus } from '../../../contract/index.ts';
import { Input } from '../../core/http/input.ts';
import { checkSeenStatus } from './answers.ts';

const { Approved, Declined, Invited, Maybe, Requested, Spectator, Waitlist } = MeetParticipantStatus;
type Status = MeetParticipantStatus | null;

test.each<[string, Status[], Status, Status, boolean, isOwn?: boolean]>([
  ['joining, invited meanwhile', [null], Invited, Approved, true],
  ['joining, made a host meanwhile', [null], Spectator, Approved, true],
  ['joining, declined on another device', [null], Declined, Approved, false],
  ['leaving the waitlist, let in meanwhile', [Waitlist], Approved, Declined, true],
  ['leaving, put on the waitlist by a host', [Approved], Waitlist, Declined, false],
  ['withdrawing a request that was accepted', [Requested], Approved, null, true],
  ['withdrawing a "maybe", joined on another device', [Maybe], Approved, null, false],
  ['joining after an unconfirmed "can\'t go" that arrived', [Approved, Declined], Declined, Approved, true],
  ['the same answer again', [Approved], Declined, Declined, true],
  ['a host confirms a request', [Requested], Requested, Approved, true, false],
  ['two hosts confirm the same request', [Requested], Approved, Approved, true, false],
  ['a host declines a request that another has confirmed', [Requested], Approved, Spectator, false, false],
  ["a host confirms somebody who can't go any more", [Waitlist], Declined, Approved, false, false],
])('%s', (_, seen, status, wanted, isAccepted, isOwn = true) => {
  const check = () =>
    checkSeenStatus(status === null ? null : { status }, wanted, new Input({ seen }), isOwn);
  if (isAccepted) check();
  else expect(check).toThrow('changed_since');
});
