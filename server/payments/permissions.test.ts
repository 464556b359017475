import { MeetFeeType, MeetParticipantStatus, UserPermissions } from '../../contract/index.ts';
import { answer, newMeet } from '../meets/testing.ts';
import { ok, people, permissionTable } from '../permissionTable.ts';

permissionTable('payments refuse everybody but the payer and the organisers', async (server) => {
  const [host, payer, other, outsider] = people(server, 'Host', 'Payer', 'Other', 'Outsider');
  const staff = server.newPerson('Staff', { permissions: [UserPermissions.ManageUsers] });
  const method = await ok(host.put('/payments/methods', { method: 'Bank' }));
  const { id } = await newMeet(host, { fee_type: MeetFeeType.PerPax, fee_amount: 50_000 });
  const entry = await answer(payer, id, MeetParticipantStatus.Approved);
  await answer(other, id, MeetParticipantStatus.Approved);
  const payment = { context_type: 2, context_id: String(id), reference_type: 1, reference_id: entry.id };
  const transaction = await ok(payer.put('/payments/transactions', payment));
  return [
    [outsider, 'get', `/payments/methods?reference_id=${host.id}`],
    [staff, 'get', `/payments/methods?reference_id=${host.id}`],
    [payer, 'put', '/payments/methods', { id: method.id }],
    [payer, 'del', `/payments/methods/${method.id}`],
    [other, 'put', '/payments/transactions', payment],
    [other, 'put', '/payments/transactions', { id: transaction.id }],
    [other, 'get', `/payments/transactions/${transaction.id}`],
    [other, 'del', `/payments/transactions/${transaction.id}`],
  ];
});
