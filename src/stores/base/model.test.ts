import { autorun } from 'mobx';
import type { StoresStates } from '../StoresStates';
import { flag, joined, many, model, nullable, number, one, resets, text, type Wire } from '.';

class Entry extends model<Wire>()({ id: number('id'), isHost: flag('is_host') }) {}
class Place extends model<Wire>()({ id: number('id'), name: text('name') }) {}
class Meet extends model<Wire>()({
  id: number('id'),
  name: text('name'),
  fee: nullable(number('fee')),
  line: resets(text('stat_line')),
  tags: joined('tags'),
  place: one('place', () => Place),
  entries: many('entries', () => Entry),
}) {
  get hosts() {
    return this.entries.filter((entry) => entry.isHost).length;
  }
}

const meetOf = (wire: object) => new Meet({} as StoresStates, wire);

test('each field handles absent and null values by its own rule', () => {
  const meet = meetOf({
    id: 5,
    name: 'Doubles',
    fee: 3,
    stat_line: '11-9',
    place: { id: 1, name: 'Tao Đàn' },
  });
  expect([meet.fee, meet.line, meet.place?.name]).toEqual([3, '11-9', 'Tao Đàn']);

  meet.parseJson({ name: null, fee: null, place: null });

  expect(meet.name).toBe('Doubles');
  expect(meet.fee).toBeNull();
  expect(meet.line).toBe('');
  expect(meet.place?.name).toBe('Tao Đàn');
});

test('observers re-run on change, and a response updates nested models in place', () => {
  const meet = meetOf({ id: 5, entries: [{ id: 1, is_host: true }, { id: 2 }] });
  const hosts: number[] = [];
  const stop = autorun(() => hosts.push(meet.hosts));
  const [first, second] = meet.entries;

  second!.isHost = true;
  expect(hosts.at(-1)).toBe(2);
  meet.parseJson({ entries: [{ id: 2 }, { id: 3 }] });
  expect(hosts.at(-1)).toBe(1);
  stop();

  expect(meet.entries[0]).toBe(second);
  expect(meet.entries).not.toContain(first);
});

test('a serialised model parses back unchanged, including local changes', () => {
  const meet = meetOf({ id: 5, tags: 'late,paid', place: { id: 1, name: 'Tao Đàn' }, unknown: true });
  meet.tags = [...meet.tags, 'guest'];
  meet.place!.name = 'Court 2';

  const copy = meetOf(JSON.parse(JSON.stringify(meet)));

  expect(copy.tags).toEqual(['late', 'paid', 'guest']);
  expect(copy.place?.name).toBe('Court 2');
  expect(copy.toJSON().unknown).toBe(true);
});

test('a nested model with a different key is a new object without the old values', () => {
  const meet = meetOf({ id: 5, place: { id: 1, name: 'Tao Đàn' } });
  const before = meet.place;
  meet.parseJson({ place: { id: 2 } });
  expect(meet.place).not.toBe(before);
  expect(meet.place?.name).toBe('');
});

test('an entry found before its list is built stays the same object through reloads, and keeps local changes', () => {
  const meet = meetOf({ id: 5, entries: [{ id: 1 }, { id: 2 }] });
  const [found, ...others] = meet.candidatesBy('entries', 'id', 2);
  expect(others).toEqual([]);

  meet.parseJson({ entries: [{ id: '2', is_host: true }, { id: 3 }] });
  meet.parseJson({ name: 'Without the list' });
  expect(found!.isHost).toBe(true);
  expect(meet.candidatesBy('entries', 'id', 1)).toEqual([]);

  found!.isHost = false;
  expect(meet.toJSON().entries).toEqual([{ id: '2', is_host: false }, { id: 3 }]);
  expect(meet.entries[0]).toBe(found);
  expect(found!.isHost).toBe(false);
});

test('a search of an unbuilt list runs again when an entry that it passed over changes', () => {
  const meet = meetOf({ id: 5, entries: [{ id: 1, is_host: true }, { id: 2 }] });
  let hosts: number[] = [];
  const stop = autorun(() => {
    const candidates = meet.candidates('entries', (record) => record.is_host);
    hosts = candidates.filter(({ isHost }) => isHost).map(({ id }) => id);
  });

  meet.parseJson({ entries: [{ id: 1, is_host: false }, { id: 2 }, { id: 3, is_host: true }] });
  expect(hosts).toEqual([3]);
  meet.entries[1]!.isHost = true;
  expect(hosts).toEqual([2, 3]);
  stop();
});
