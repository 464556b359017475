/*
 * Checks against a running back end that the defaults a new form shows are the values stored when
 * it is saved. One server and one device serve the whole run. Each draft is saved through its own
 * service, then the draft and the reply are read through the same model class and compared. The
 * order matters: the club takes its community and sport from the meet, and the schedule is
 * generated for the club.
 */
import { type Device, openDevice } from '../../test/devices';
import { type BackEnd, startBackEnd } from '../../test/server';
import type { APIResponse } from '~/common/http';
import type { Wire } from './base';
import type { BaseModel, ModelClass } from './base/model';

const DAY = 86_400;
const tomorrow = () => Math.floor(Date.now() / 1000) + DAY;

let server: BackEnd;
let ana: Device;

beforeAll(async () => {
  server = await startBackEnd();
  ana = await openDevice(server);
});
afterAll(async () => {
  await ana.close();
  await server.stop();
});

/**
 * A shown false counts, so one that comes back true is reported. A shown 0, null, text or list
 * does not, so the server may fill those in.
 */
const isChoice = (value: unknown) => typeof value === 'boolean' || (typeof value === 'number' && value > 0);

/** The choices that read differently in the created record than they did in the form. */
async function changedBySaving(draft: BaseModel, save: () => Promise<APIResponse>): Promise<string[]> {
  const Model = draft.constructor as ModelClass<BaseModel> & typeof BaseModel;
  const valuesOf = (wire: unknown): Record<string, unknown> => {
    const model = new Model(draft.states, wire as Wire) as unknown as Record<string, unknown>;
    return Object.fromEntries(Object.keys(Model.fields).map((key) => [key, model[key]]));
  };
  // Read before the save, so that changes the save makes to the draft cannot hide a difference.
  const shown = valuesOf(draft.toJSON());
  const { isSuccess, body } = await save();
  expect(isSuccess).toBe(true);
  const saved = valuesOf(body);
  return Object.keys(shown).filter((key) => isChoice(shown[key]) && shown[key] !== saved[key]);
}

test('what a form shows by default is what the server saves', async () => {
  const { competitions, groups, meets, schedules } = ana.services;
  const meet = Object.assign(meets.generateNewMeet(), { startDateTime: tomorrow() });
  expect(await changedBySaving(meet, () => meets.meet.saveMeet(meet))).toEqual([]);

  const home = { communityId: meet.communityId, sportId: meet.sportId };
  const club = Object.assign(groups.resetNewGroup(), { name: 'Net Gains', ...home });
  expect(await changedBySaving(club, () => groups.group.saveGroup(club.id))).toEqual([]);

  const schedule = Object.assign(schedules.generateNewSchedule(club.id)!, {
    startTime: 1,
    publishLeadTime: DAY,
  });
  expect(await changedBySaving(schedule, () => schedules.schedule.createSchedule(schedule))).toEqual([]);

  const times = { startDateTime: tomorrow(), registrationDeadline: tomorrow(), duration: DAY };
  const cup = Object.assign(competitions.generateNewCompetition(), { name: 'Cup', ...times });
  expect(await changedBySaving(cup, () => competitions.competition.saveCompetition(cup))).toEqual([]);
});
