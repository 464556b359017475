import { APIResponse, NO_REPLY } from '~/common/http';
import type { StoresServices } from '../StoresServices';
import type { StoresStates } from '../StoresStates';
import { BaseService, model, number, text, type Wire } from '.';

class Club extends model<Wire>()({ id: number('id'), name: text('name'), hash: text('hash') }) {}

class ClubServices extends BaseService {
  /** The test sends the responses manually, in any order. */
  readonly answers: ((status: number) => Promise<void>)[] = [];

  rename(club: Club, name: string, merged?: string) {
    const send = () =>
      new Promise<APIResponse>((resolve) => {
        this.answers.push(async (status) => {
          resolve(new APIResponse(null, status, null, status === NO_REPLY));
          await new Promise(setImmediate);
        });
      });
    return this.optimistic(club, { name }, send, { merge: () => merged && (club.name = merged) });
  }
}

const indicateError = jest.fn();
const open = () => {
  const services = new ClubServices(
    { app: { ui: { indicateError } } } as unknown as StoresServices,
    {} as never,
  );
  const club = new Club({} as StoresStates, { id: 1, name: 'A', hash: 'h' });
  return { services, club };
};

test.each([
  ['a refused change gives way to what was held before, and to nothing that waits', [400, 400], 'A'],
  ['a refused change gives way to what was agreed last', [200, 400], 'B'],
  ['a refused change leaves the next one alone', [400, 200], 'C'],
])('%s', async (_, statuses, last) => {
  const { services, club } = open();
  void services.rename(club, 'B');
  void services.rename(club, 'C');
  expect(club.name).toBe('C');
  for (const status of statuses) {
    // The second request is sent only after the first one's response.
    expect(services.answers).toHaveLength(1);
    await services.answers.pop()!(status);
  }
  expect(club.name).toBe(last);
  expect(club.hash).toBe('');
});

test('the response overrides optimistic values, and values loaded meanwhile survive a rollback', async () => {
  const { services, club } = open();
  void services.rename(club, 'B', 'B, as the server writes it');
  void services.rename(club, 'C');
  await services.answers.pop()!(200);
  expect(club.name).toBe('C');
  club.parseJson({ name: 'D' });
  await services.answers.pop()!(400);
  expect(club.name).toBe('D');
});

test('after a sign-out, responses are ignored and queued updates are not sent', async () => {
  const { services, club } = open();
  indicateError.mockClear();
  void services.rename(club, 'B');
  void services.rename(club, 'C');
  await services.answers.pop()!(NO_REPLY);
  expect([club.name, club.hash]).toEqual(['C', 'h']);
  expect(services.answers).toEqual([]);
  expect(indicateError).not.toHaveBeenCalled();
});
