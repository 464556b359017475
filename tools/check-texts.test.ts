/*
 * Runs `check-texts.ts` as a child process on a tiny app and compares its exit status and error
 * lines with the expected ones. Each test gets a temporary folder of its own, which `check` fills
 * before it starts the script, and which is removed afterwards. Most tests pass texts or a view
 * with deliberate mistakes and expect the faults in the order in which they are printed.
 */
import { spawnSync } from 'node:child_process';
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

let app: string;
beforeEach(() => {
  app = mkdtempSync(join(tmpdir(), 'texts-'));
  mkdirSync(join(app, 'src/texts'), { recursive: true });
});
afterEach(() => rmSync(app, { recursive: true }));

/**
 * Writes one namespace, its index and one view. A string for `common` is written as it is, for
 * JSON that no object can express.
 */
function check(common: object | string, view: string, index = "  common: () => require('./common.json'),") {
  const json = typeof common === 'string' ? common : JSON.stringify(common);
  writeFileSync(join(app, 'src/texts/common.json'), json);
  writeFileSync(join(app, 'src/texts/index.ts'), index);
  writeFileSync(join(app, 'src/View.tsx'), view);
  const { status, stderr } = spawnSync(process.execPath, [join(__dirname, 'check-texts.ts'), app], {
    encoding: 'utf8',
  });
  // Each line is one fault. The empty piece after the last line break is dropped, so silence gives
  // an empty list.
  return { status, faults: stderr.split('\n').filter(Boolean) };
}

const text = { en: 'Hi', vi: 'Chào' };
const texts = {
  hi: text,
  'hi.name': { en: 'Hi ${name}', vi: 'Chào ${name}' },
  'age.J': text,
  'age.A': text,
  'age.S': text,
};

// Things that only look like keys must pass too: a comment, a time format, a sentence after a
// colon. So must a key whose name is wholly a variable.
test('accepts keys that have a text', () => {
  const view = `
    // 'common:in_a_comment'
    const title = <Title text="common:hi" time="HH:mm" note={'common: a sentence'} />;
    i18n.s('common:hi.name', { name }); i18n.s(\`common:age.\${player.age}\`); i18n.s('common:' + key);`;
  expect(check(texts, view)).toEqual({ status: 0, faults: [] });
});

test('reports each use of a missing text', () => {
  const { 'age.S': _, ...fewer } = texts;
  const view = `<Title text="common:ho" />;
i18n.s('comon:hi');
i18n.s('common:hi.name', { nam: 1 });
i18n.s(\`common:age.\${age}\`);
i18n.s('common:bye.' + name);`;
  expect(check(fewer, view)).toEqual({
    status: 1,
    faults: [
      'src/View.tsx:1 common:ho has no text',
      'src/View.tsx:2 comon:hi is in no namespace',
      'src/View.tsx:3 common:hi.name is not given name',
      'src/View.tsx:4 common:age.S has no text',
      'src/View.tsx:5 common:bye.… has no text',
    ],
  });
});

// The index names only `other.json` and the folder holds only `common.json`, which gives one fault
// in each direction.
test('compares the languages, and the files with the index', () => {
  const common = { hi: { en: 'Hi' }, name: { en: 'Hi ${name}', vi: 'Chào ${nam}' } };
  expect(check(common, '', "  other: () => require('./other.json'),").faults).toEqual([
    'src/texts/other.json is missing',
    'src/texts/common.json is not loaded by src/texts/index.ts',
    'common:hi has no text in "vi"',
    'common:name has other placeholders in "vi"',
  ]);
});

test('reports a key that a file defines twice', () => {
  // Joined by hand, since an object would keep only one of two equal keys.
  const definition = `"hi": ${JSON.stringify(text)}`;
  expect(check(`{ ${definition}, ${definition} }`, '').faults).toEqual(['common:hi is defined twice']);
});

// The Vietnamese text needs no plural. `mistyped` counts as a difference in placeholders, because
// `nun` occurs only in the English text, and `good` fails only where the view uses it without a
// value.
test('a count needs both English plural forms and a value', () => {
  const vi = '${num} trận';
  const common = {
    good: { en: '${num} ${num|match|matches}', vi },
    fixed: { en: '${num} matches', vi },
    avoided: { en: 'Matches: ${num}', vi },
    half: { en: '${num} ${num|matches}', vi },
    mistyped: { en: '${num} ${nun|match|matches}', vi },
  };
  expect(check(common, "i18n.s('common:good');").faults).toEqual([
    'common:fixed needs a singular and a plural form in "en"',
    'common:avoided needs a singular and a plural form in "en"',
    'common:half has a plural in "en" that is not ${count|singular|plural}',
    'common:mistyped has other placeholders in "vi"',
    'src/View.tsx:1 common:good is not given num',
  ]);
});
