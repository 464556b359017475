import { MeetFeeType, MeetParticipantStatus, MeetParticipantTag, PaymentMethod } from 'contract';
import { as, expect, pickPhoto, press, selectTab, test, wordsIn } from './browser';
import { meetNamed } from './sweep/find';

test('a player copies the bank details and uploads a receipt, and the host marks it paid', async ({
  backEnd,
  openBrowser,
}) => {
  const [hanh, linh] = await Promise.all([as(backEnd, 'hanh'), as(backEnd, 'linh')]);
  const method_data = { bank_name: 'Techcombank', account_name: 'HANH', account_number: '0190123' };
  await hanh.send('PUT', '/payments/methods', { method: PaymentMethod.BankTransfer, method_data });
  const { id, participants } = await meetNamed(hanh, 'Tập đánh đôi với Hạnh');
  await hanh.send('PUT', `/meets/${id}`, { fee_type: MeetFeeType.PerPax, fee_amount: 80_000 });
  const entry = participants.find(({ reference_id }: any) => reference_id === linh.id);
  await linh.send('PUT', `/meets/${id}/participants/${entry.id}`, { status: MeetParticipantStatus.Approved });

  const player = await openBrowser('linh', `/overlays/meet-detail/${id}`);
  await player.context().grantPermissions(['clipboard-read', 'clipboard-write']);
  const clipboard = () => player.evaluate(() => navigator.clipboard.readText());
  await selectTab(player, 'Payment');
  await press(player, 'Copy Techcombank');
  await expect.poll(clipboard).toBe('0190123');
  await press(player, 'Copy: Fee per player');
  await expect.poll(clipboard).toBe('80000');
  await press(player, 'Copy: Payment note');
  await expect.poll(clipboard).toMatch(/^ZUMARO - Linh Tran - .+ - Tap danh doi voi Hanh$/);
  await press(player, 'Add your receipt');
  await pickPhoto(player);
  await expect(player.getByRole('button', { name: 'Upload', exact: true })).toBeVisible();

  await hanh.send('PUT', `/users/${hanh.id}/locale`, { locale: 'en' });
  // The participants tab, which the sheet below is about, has not been opened yet.
  const host = await openBrowser('hanh', `/overlays/meet-detail/${id}/chat`);
  await press(host, 'More');
  await host.getByText('Payments', { exact: true }).click();
  await host.getByText('With receipt').click();
  await expect(host.getByRole('group', { name: /Hạnh/ })).toHaveCount(0);
  await press(host, 'See receipt');
  await expect(host.getByRole('heading', { name: "Linh Trần's receipt" })).toBeVisible();
  await press(host, 'Close');
  await host
    .getByRole('group', { name: 'Linh Trần' })
    .getByRole('checkbox', { name: 'Paid', exact: true })
    .click();
  const tags = async () =>
    (await hanh.send('GET', `/meets/${id}`)).participants.find((each: any) => each.id === entry.id).tags;
  await expect.poll(tags).toContain(MeetParticipantTag.Paid);

  // The participant's sheet belongs to the meet's page, and must open above the manager.
  await host.getByRole('group', { name: 'Linh Trần' }).getByRole('button', { name: 'Linh Trần' }).click();
  await host.getByText('See payment receipt').click();
  await press(host, 'Delete');
  await host.getByRole('alertdialog').getByRole('button', { name: 'Delete' }).click();
  await expect(host.getByText('No receipts yet')).toBeVisible();
});

test('a payment method is added, survives a rejected save, and is deleted', async ({
  backEnd,
  openBrowser,
}) => {
  const page = await openBrowser('linh', '/overlays/payment/methods/list');
  await press(page, 'Add payment method');
  await page.getByRole('radio', { name: 'Zelle' }).click();
  await press(page, 'Add payment method');
  await expect(page.getByText('Please fill this in.')).toBeVisible();
  await expect(page.getByLabel('Email')).toBeFocused();

  const phone = page.getByLabel('Phone number');
  await phone.fill('2135550177');
  await backEnd.dev('PUT', 'faults', [{ method: 'PUT', path: '/payments/methods', status: 500, times: 1 }]);
  await press(page, 'Add payment method');
  await expect(page.getByText(wordsIn('en')('common:error_occurs'))).toBeVisible();
  await expect(phone).toHaveValue('2135550177');
  await press(page, 'Add payment method');

  await press(page, 'Delete Zelle');
  await press(page, 'Delete');
  await expect(page.getByText('2135550177')).toHaveCount(0);
});

test('a receipt that the host adds in a filtered list is stored for that player', async ({
  backEnd,
  openBrowser,
}) => {
  const marcus = await as(backEnd, 'marcus');
  const { id } = await meetNamed(marcus, 'Late doubles, indoors');
  const page = await openBrowser('marcus', `/overlays/meet-detail/${id}`);
  await press(page, 'More');
  await page.getByText('Payments', { exact: true }).click();
  await page.getByText('Unpaid', { exact: true }).first().click();
  await press(page, 'By status');
  await page.getByText('By team').click();

  const rows = page.getByRole('group').filter({ hasText: 'Add receipt', hasNotText: 'Marcus' });
  await expect(page.getByText(/^No team · /).first()).toBeVisible();
  const name = (await rows.first().getAttribute('aria-label'))!;
  const row = page.getByRole('group', { name, exact: true });
  await row.getByRole('button', { name: 'Add receipt' }).click();
  await pickPhoto(page);
  await row.getByRole('button', { name: 'See receipt' }).click();
  await expect(page.getByRole('heading', { name: `${name}'s receipt` })).toBeVisible();
  await expect(page.getByText('Uploaded by Marcus Bell')).toBeVisible();
});
