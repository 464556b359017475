import type { ClubRecord } from 'contract';
import { openApp } from '../../../test/openApp';
import { Schedule } from '../schedules';
import { model, number, text } from '.';

// The type checker does the real work here: `npm run check` fails if one of the marked lines compiles.

test('a misspelt field of a response is a type error', async () => {
  const app = openApp();
  app.answers(() => [200, { schedule: { id: 'a' }, errors: [] }]);
  const { body } = await app.services.schedules.schedule.saveSchedule(new Schedule(app.states, { id: 'a' }));
  // @ts-expect-error The field is called "schedule".
  expect([body.schedule.id, body?.shedule]).toEqual(['a', undefined]);
});

test('a model field with a misspelt wire name is a type error', () => {
  const Club = model<ClubRecord>()({
    id: number('id'),
    // @ts-expect-error The record calls it "ref_code".
    refCode: text('refcode'),
  });
  const club = new Club(openApp().states, { id: 4, ref_code: 'ABC234' });
  expect([club.rawValue('ref_code'), club.rawValue('refcode')]).toEqual(['ABC234', undefined]);
});
