import { MQTTMessage } from '~/common/live';
import { openApp } from '../../../test/openApp';
import { competition, match } from '../../../test/records/competitions';
import { CompetitionsMQTT } from '../competitions';
import { GroupsMQTT } from '../groups';

const MINUTE = 60_000;
const cup = competition({ hash: 'new', matches: [match({ name: 'Final' })] });
const club = { id: 5, name: 'Lobs', hash: 'new' };

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

describe.each([
  ['load_competition', { competition_id: 'c1', scopes: ['MATCHES'] }, cup, 'Final'],
  ['load_match', { competition_id: 'c1', match_id: 'x1' }, cup, 'Final'],
  ['load_group', { group_id: 5 }, club, 'Lobs'],
] as const)('what %s announces during an outage', (type, payload, record, name) => {
  async function hearOffline() {
    const app = openApp();
    const { states, services } = app;
    states.auth.token = 'secret';
    states.competitions.merge([competition({ matches: [match()] })]);
    states.groups.merge([{ id: 5, name: 'Aces', hash: 'old' }]);
    const handlers = new Map<string, (message: object) => unknown>();
    const gateway = { register: (name: string, handler: never) => handlers.set(name, handler) } as never;
    for (const MQTT of [CompetitionsMQTT, GroupsMQTT]) await new MQTT(states, services, gateway).init();

    const connection = async (status: string) => {
      states.app.mqttStatus = status;
      await jest.advanceTimersByTimeAsync(MINUTE);
    };
    app.answers(() => [503]);
    void handlers.get(type)!(new MQTTMessage('1', type, payload as never));
    await connection('connection_lost');
    return { ...app, connection };
  }

  test('is loaded when the connection is restored', async () => {
    const { answers, connection, sent, states } = await hearOffline();
    const attempts = sent.length;
    expect(attempts).toBeLessThanOrEqual(4);
    await jest.advanceTimersByTimeAsync(MINUTE);
    expect(sent).toHaveLength(attempts);
    answers(() => [200, record]);
    await connection('connected');
    const { competitions, groups } = states;
    const shown = [competitions.getCompetitionById('c1')!.matches[0]!.name, groups.getByGroupId(5)!.name];
    expect(shown).toContain(name);
  });

  test.each([403, 404])('is requested only once more if the server then responds with %i', async (status) => {
    const { answers, connection, sent } = await hearOffline();
    const attempts = sent.length;
    answers(() => [status]);
    for (const next of ['connected', 'connection_lost', 'connected']) await connection(next);
    expect(sent).toHaveLength(attempts + 1);
  });
});
