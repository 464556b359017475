import { PaymentMethod } from 'contract';
import { Configuration } from '~/common/configuration';
import { payLink } from './payLinks';

const { BankTransfer, Other, Paypal, Venmo } = PaymentMethod;
const link = (method: PaymentMethod, methodData: object, amount = 12.5, currency = 'USD') =>
  payLink({ method, methodData } as never, { amount, currency, note: 'Ann & Bo' });

beforeAll(() => {
  Configuration.settings = { VENMO_BASE_URL: 'https://v.test', PAYPAL_BASE_URL: 'https://p.test' } as never;
});

test.each([
  [Venmo, '@jdoe', 12.5, 'https://v.test/jdoe?txn=pay&amount=12.5&audience=private&note=Ann%20%26%20Bo'],
  [Venmo, 'jdoe', 0, 'https://v.test/jdoe?txn=pay&audience=private&note=Ann%20%26%20Bo'],
  [Paypal, 'j/doe', 12.5, 'https://p.test/j%2Fdoe/12.5USD'],
  [Paypal, 'jdoe', 0, 'https://p.test/jdoe'],
  [Venmo, 'https://venmo.com/code?user_id=12', 12.5, 'https://venmo.com/code?user_id=12'],
  [BankTransfer, 'jdoe', 12.5, null],
])('the link of %s for %s and the amount %s', (method, accountId, amount, expected) => {
  expect(link(method, { accountId }, amount)).toBe(expected);
});

test('a service that only knows dollars gets no amount in another currency', () => {
  const yen = (method: PaymentMethod) => link(method, { accountId: 'jdoe' }, 1200, 'JPY');
  expect(yen(Venmo)).not.toContain('amount');
  expect(yen(Paypal)).toBe('https://p.test/jdoe/1200JPY');
});

test.each([
  ['pay.example.com/ann', 'https://pay.example.com/ann'],
  ['pay.example.com:8443/ann', 'https://pay.example.com:8443/ann'],
  ['bankapp://pay?to=1', 'bankapp://pay?to=1'],
  [' JavaScript:alert(1)', null],
  ['java\tscript:alert(1)', null],
  ['intent://scan#Intent;end', null],
  ['file:///etc/hosts', null],
])('the typed link %j opens %j', (url, expected) => {
  expect(link(Other, { url })).toBe(expected);
});
