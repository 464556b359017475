import { screen } from '@testing-library/react-native';
import { MeetFeeType, MeetParticipantStatus, MeetParticipantType } from 'contract';
import { createMatchMeet } from '../../../../test/api/meets';
import { as, openPage } from '../../../../test/pages';

test('guests and reserved spots have the names that they have among the participants', async () => {
  const host = await as('hanh');
  const id = await createMatchMeet(host, {
    guests: 0,
    fields: { fee_type: MeetFeeType.PerPax, fee_amount: 5 },
  });
  const add = (entry: object) =>
    host.send('POST', `/meets/${id}/participants`, { status: MeetParticipantStatus.Approved, ...entry });
  await add({ ref_type: MeetParticipantType.PlusOne, ref_id: host.id });
  await add({ ref_type: MeetParticipantType.PlusOne, ref_id: host.id, external_ref: { name: 'Ben' } });
  await add({ ref_type: MeetParticipantType.Reserved });
  await openPage(`/overlays/payments/manager/meet/${id}`, { user: 'hanh' });
  await screen.findByText('Ben');
  for (const name of ['Hạnh Phạm', "Hạnh Phạm's +1", 'Reserved'])
    expect(screen.getAllByText(name)).toHaveLength(1);
});
