import { randomUUID } from 'node:crypto';
import {
  MeetFeeType,
  MeetParticipantStatus,
  PaymentMethod,
  PaymentTransactionContextType,
  PaymentTransactionReferenceType,
} from '../../contract/index.ts';
import { Input } from '../core/http/input.ts';
import { users } from '../core/data/users.ts';
import { painter } from '../media/drawn.ts';
import {
  answers,
  crowdOf,
  DAY,
  decide,
  entryIdOf,
  HOUR,
  LOS_ANGELES,
  meetOf,
  plan,
  Sports,
  venueFor,
} from '../meets/seed/gathering.ts';
import type { World } from '../world/World.ts';
import { saveTransaction } from './transactions.ts';

const { pickleball } = Sports;

/** A photo of a paper receipt on a table. */
const drawReceipt = painter('receipt', (subject) => {
  const turn = (Number(subject) % 7) - 3;
  const lines = Array.from({ length: 6 }, (_, row) => {
    const [y, length] = [230 + row * 52, 190 + ((Number(subject) * (row + 3)) % 90)];
    return `<rect x="150" y="${y}" width="${length}" height="16" rx="8" fill="#c9ced8"/><rect x="500" y="${y}" width="70" height="16" rx="8" fill="#8d95a5"/>`;
  });
  return `<svg xmlns="http://www.w3.org/2000/svg" width="720" height="960" viewBox="0 0 720 960">
    <rect width="720" height="960" fill="#b98a63"/><path d="M0 300h720M0 620h720" stroke="#a87a55" stroke-width="6"/>
    <g transform="rotate(${turn} 360 480)"><path d="M110 90h500v760l-50-30-50 30-50-30-50 30-50-30-50 30-50-30-50 30-50-30-50 30z" fill="#fff"/>
    <circle cx="360" cy="155" r="36" fill="#2f9e62"/><path d="M343 156l12 13 23-27" fill="none" stroke="#fff" stroke-width="9" stroke-linecap="round" stroke-linejoin="round"/>
    ${lines.join('')}<path d="M150 560h420" stroke="#c9ced8" stroke-width="4" stroke-dasharray="14 10"/>
    <rect x="150" y="600" width="150" height="26" rx="13" fill="#16130a"/><rect x="450" y="594" width="120" height="38" rx="12" fill="#16130a"/></g></svg>`;
});

const WAYS_TO_PAY = {
  [PaymentMethod.BankTransfer]: {
    bank_name: 'First Pacific',
    account_name: 'MARCUS BELL',
    account_number: '000123456789',
  },
  [PaymentMethod.Zelle]: { email_address: 'marcus@demo.test' },
  [PaymentMethod.Venmo]: { account_id: 'marcus-bell-demo' },
  [PaymentMethod.Paypal]: { account_id: 'marcusbelldemo' },
  [PaymentMethod.MoMo]: { phone_number: '2135550142' },
  [PaymentMethod.Other]: { account_name: 'Court booking page', url: 'https://example.com/mbell' },
};

/** Players share the rent of a court, and send Marcus their receipts. */
export function seedPayments(world: World): void {
  const marcus = world.person('marcus');
  const payers = crowdOf(world, LOS_ANGELES, pickleball).slice(30, 37);
  world.at(world.now - 30 * DAY, async () => {
    for (const [method, method_data] of Object.entries(WAYS_TO_PAY))
      await world.as(marcus).put('/payments/methods', { method, method_data });
  });
  plan(world, 'shared costs', marcus, world.now - 5 * DAY, {
    name: 'Late doubles, indoors',
    notes: 'I have rented two indoor courts, and we split the cost. The more we are, the less it is.',
    start_datetime: world.on(LOS_ANGELES, 4, 20),
    duration: 2 * HOUR,
    community_id: LOS_ANGELES,
    sport_id: pickleball,
    num_players: 8,
    host_status: MeetParticipantStatus.Approved,
    fee_type: MeetFeeType.TotalAutoSplit,
    fee_amount: 96,
    location: venueFor(LOS_ANGELES, pickleball, 3),
  });
  answers(world, 'shared costs', payers, world.now - 5 * DAY + HOUR);
  world.at(world.now - 2 * DAY, async () => {
    await decide(world, 'shared costs', marcus, marcus, { is_payment_collector: true });
    await decide(world, 'shared costs', marcus, payers[0]!, { tags: ['paid', 'digital'] });
  });
  for (const [turn, payer] of payers.slice(0, 4).entries())
    world.at(world.now - DAY - turn * 3 * HOUR, () => {
      const receipt = { id: randomUUID(), size: 240_000 };
      drawReceipt(receipt.id, String(payer.id));
      const sent = new Input({
        context_type: PaymentTransactionContextType.Meet,
        context_id: meetOf(world, 'shared costs').id,
        reference_type: PaymentTransactionReferenceType.MeetParticipant,
        reference_id: entryIdOf(world, 'shared costs', payer),
        receipt_file_type: 'image/jpeg',
      });
      saveTransaction(users.get(payer.id)!, sent, receipt);
    });
}
