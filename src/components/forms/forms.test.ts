import { currencyDecimals } from 'contract';
import { APIResponse } from '~/common/http';
import { LOCALE_CONFIG } from '~/common/i18n';
import { currencyFormat } from '~/common/utilities';
import { AsyncAction } from './AsyncAction';
import { Form } from './Form';
import { parseAmount } from './parseAmount';

function setUp(status = 200, body = {}) {
  const save = jest.fn(async () => new APIResponse(null, status, body));
  const [onSuccess, onFailure] = [jest.fn(), jest.fn()];
  const form = new Form({
    initial: { name: 'Linh', tags: [1] },
    validate: ({ name }) => ({ name: !name && 'Required' }),
    serverErrors: { name_taken: () => ({ name: 'Taken' }) },
    save,
    onSuccess,
    onFailure,
  });
  return { form, save, onSuccess, onFailure };
}

describe('Form', () => {
  test('shows validation errors from the first submit on, and sends nothing', async () => {
    const { form, save } = setUp();
    form.text('name').onChangeText('');
    expect(form.error('name')).toBeUndefined();
    await form.submit();
    expect([form.error('name'), save.mock.calls.length]).toEqual(['Required', 0]);
    form.set({ name: 'Mai' });
    expect(form.error('name')).toBeUndefined();
  });

  test('compares by content, saves once on a double tap, names the changes, and keeps later edits dirty', async () => {
    const { form, save, onSuccess } = setUp();
    form.set({ tags: [1] });
    expect(form.isDirty).toBe(false);
    form.set({ name: 'Mai' });
    const taps = Promise.all([form.submit(), form.submit()]);
    expect(form.isBusy).toBe(true);
    form.set({ tags: [2] });
    await taps;
    expect(save.mock.calls).toEqual([[{ name: 'Mai', tags: [1] }, { name: 'Mai' }]]);
    expect([onSuccess.mock.calls.length, form.isBusy, form.isDirty]).toEqual([1, false, true]);
    form.reset();
    expect({ ...form.values }).toEqual({ name: 'Mai', tags: [1] });
  });

  test('shows a known server error at its field until that is edited', async () => {
    const { form, onSuccess, onFailure } = setUp(400, { error_code: 'name_taken' });
    await form.submit();
    form.set({ tags: [] });
    expect(form.error('name')).toBe('Taken');
    form.set({ name: 'Mai' });
    expect(form.error('name')).toBeUndefined();
    expect([...onSuccess.mock.calls, ...onFailure.mock.calls]).toEqual([]);
  });

  test('keeps the values after any other failure', async () => {
    const { form, onSuccess, onFailure } = setUp(500);
    form.set({ name: 'Mai' });
    await form.submit();
    expect([form.isDirty, onFailure.mock.calls.length, onSuccess.mock.calls.length]).toEqual([true, 1, 0]);
  });
});

test('an action that throws is no longer busy', async () => {
  const action = new AsyncAction(() => Promise.reject(new Error('broken')));
  await expect(action.run()).rejects.toThrow('broken');
  expect(action.isBusy).toBe(false);
});

describe('parseAmount', () => {
  test.each([
    ['12,50', 12.5],
    ['12.5', 12.5],
    ['12,', 12],
    [',5', 0.5],
    ['1.500.000', 1_500_000],
    ['50,000', 50_000],
    ['1.234,56', 1234.56],
    ['', null],
    ['-5', null],
    ['50k', null],
    ['0.500', null],
    ['1.2.3', null],
    ['1.500.00', null],
  ])('parses %j as %s', (text, amount) => expect(parseAmount('de-DE', text)).toBe(amount));

  test.each([
    ['80.000', 80_000],
    ['500.00', 50_000],
    ['1.500.0000', 15_000_000],
    ['50.000,00', 50_000],
    ['50.000,50', null],
    ['', null],
    ['50k', null],
  ])('in a currency without decimals, parses %j as %s', (text, amount) =>
    expect(parseAmount('vi-VN', text)).toBe(amount),
  );

  test('parses the formatted amount of every currency', () => {
    for (const [locale, config] of Object.entries(LOCALE_CONFIG)) {
      const decimals = currencyDecimals(config!.currency) ? [7.5, 1234.56] : [];
      const amounts = [0, 1500, 15_000_000, ...decimals];
      expect([
        locale,
        ...amounts.map((amount) => parseAmount(locale, currencyFormat(locale, amount))),
      ]).toEqual([locale, ...amounts]);
    }
  });
});
