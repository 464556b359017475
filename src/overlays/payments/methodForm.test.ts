import { PaymentMethod } from 'contract';
import i18n from '~/common/i18n';
import { initialValues, methodDataOf, type MethodValues, validateMethod } from './methodForm';

const { BankTransfer, MoMo, Other, Paypal, Venmo, Zelle } = PaymentMethod;
const GERMAN = { method: BankTransfer, bankName: 'Sparkasse', accountName: 'ANN' };

beforeAll(() => i18n.init('en'));

test.each<[Partial<MethodValues>, string[]]>([
  [
    { method: BankTransfer, bankName: ' ', accountNumber: '12-34' },
    ['bankName', 'accountNumber', 'accountName'],
  ],
  [{ method: BankTransfer, bankName: 'ACB', accountNumber: ' 0012 ', accountName: 'AN' }, []],
  [{ ...GERMAN, accountNumber: 'DE02 1203' }, ['accountNumber']],
  [{ ...GERMAN, accountNumber: 'DE02 1203 0000 0000 2020 51' }, []],
  [{ method: Zelle }, ['email', 'phone']],
  [{ method: Zelle, phone: '(213) 555-0142' }, []],
  [{ method: Zelle, email: 'ann@', phone: '2135550142' }, ['email']],
  [{ method: MoMo, phone: '0903 555' }, []],
  [{ method: MoMo, phone: 'ann' }, ['phone']],
  [{ method: Other, accountName: 'Wise' }, ['accountNumber', 'url']],
  [{ method: Other, accountName: 'Wise', url: 'pay.example.com' }, []],
  [{ method: Other, accountName: 'Bank', accountNumber: 'DE02 1203 0000 0000 2020 51' }, []],
  [{ method: Other, accountName: 'ZaloPay', url: 'zalopay://pay/ann' }, []],
  [{ method: Other, accountName: 'Trap', url: 'javascript:alert(1)' }, ['url']],
  [{ method: Venmo, accountId: 'ann', accountNumber: 'left over' }, []],
])('%j has errors in %j', (values, fields) => {
  const errors = Object.entries(validateMethod({ ...initialValues(), ...values }));
  expect(errors.filter(([, error]) => error).map(([field]) => field)).toEqual(fields);
});

test.each([
  [Paypal, 'https://www.paypal.com/paypalme/ann.lee/?locale.x=en_US', 'ann.lee'],
  [Paypal, 'paypal.me/ann/25USD', 'ann'],
  [Venmo, 'https://venmo.com/u/ann-lee', 'ann-lee'],
  [Venmo, 'https://venmo.com/code?user_id=12&created=3', 'https://venmo.com/code?user_id=12&created=3'],
  [Venmo, '@ann', '@ann'],
])('the id of %s in %s', (method, accountId, id) => {
  expect(methodDataOf({ ...initialValues(), method, accountId })).toEqual({ accountId: id });
});

test('what was typed for another method is not saved', () => {
  const values = { ...initialValues(), method: MoMo, accountNumber: '0012', phone: ' 0903555018 ' };
  expect(methodDataOf(values)).toEqual({ phone: '0903555018' });
});
