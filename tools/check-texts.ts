/** Finds missing texts, placeholder values and translations: `node tools/check-texts.ts [app folder]`. */
import { globSync, readFileSync } from 'node:fs';
import { basename, join, resolve } from 'node:path';
import { parse, parseExpression } from '@babel/parser';
import * as contract from '../contract/index.ts';

/**
 * Without an argument this is the folder above tools/. The enums come from the contract beside
 * this tool, whichever folder is given.
 */
const root = resolve(process.argv[2] ?? join(import.meta.dirname, '..'));
const read = (file: string): string => readFileSync(join(root, file), 'utf8');
const faults: string[] = [];

/** The placeholders that hold a number. */
const COUNT = String.raw`\$\{(?:num\w*|count|days?|hours|people|reach|duration)\}`;
/** "${num} players" would read "1 players". */
const FIXED_PLURAL = new RegExp(String.raw`${COUNT} (?:more )?(?!kudos)(?:[a-z]{3,}s|people|are)\b`);
/** "Players: ${num}" and "day(s)" avoid the plural, and nobody speaks like that. */
const AVOIDED_PLURAL = new RegExp(String.raw`: ${COUNT}|\(s\)`);

/**
 * The English text of each key, stored as "namespace:name". Both collections and the patterns
 * above must exist before readTexts() runs, and the source scan needs them filled.
 */
const texts = new Map<string, string>();
const namespaces = new Set<string>();
readTexts();

/** Keys that end in an enum value shared by app and back end. Every value needs a text. */
const FAMILIES: Record<string, readonly (string | number)[]> = {
  'activity:level_basis.': Object.values(contract.MeetSportLevelBasis),
  'activity:level_gate.': Object.values(contract.MeetSportLevelGateType),
  'common:A_gave_B_': Object.keys(contract.ReviewType),
  'common:age.': Object.values(contract.PlayerAgeGroup),
  'common:gender.': [...Object.values(contract.PlayerGender), ...Object.values(contract.MeetGender)],
  'common:player_age.': Object.values(contract.PlayerAgeGroup),
  'common:player_gender.': Object.values(contract.PlayerGender),
  'common:review_tag.': Object.values(contract.UserReviewTags),
  'competitions:tiebreaker.': Object.values(contract.CompetitionTiebreaker),
  'dupr:account_requirement.': Object.values(contract.DUPRAccountGateType),
  'dupr:status.ineligible.': Object.values(contract.DUPRMatchEligibilityErrorCode),
  'filters:': Object.values(contract.Times),
  'matches:stage_round.': Object.values(contract.MatchStageRound),
  'MeetMatches:formats.': Object.values(contract.MeetMatchGeneratorScheme),
  'MeetMatches:formats.LADDER_RUN.ranking_criteria.': Object.values(contract.CalculatedRankingCriteria),
  'meets:': Object.values(contract.AttendanceStatus),
  'stats:filters.stage.': [...Object.values(contract.CompetitionStage), contract.ALL_STAGES],
  'teams:': contract.MEET_PARTICIPANT_TEAMS,
  'timeframes:': Object.values(contract.GroupStatisticsTimeframe),
};

// Without a sports namespace the loop has nothing to do, so an app folder that has no sports texts
// gets no faults here.
for (const sport of namespaces.has('sports') ? contract.SportsCatalogue.sports : []) {
  const parts = (['levels', 'positions', 'kudo_dimensions', 'stats', 'formats'] as const).flatMap((part) =>
    sport[part].map((each) => `${part}.${each.key}`),
  );
  const stats = sport.stats.flatMap(({ key, formula }) => [
    `stats.${key}.description`,
    ...(formula ? [] : [`stats.${key}.count`]),
  ]);
  if (!texts.has(`sports:${sport.key}`)) faults.push(`sports:${sport.key} has no text`);
  // The text found is stored under the sport's own key, so this must run before the sources are
  // scanned: a look-up of the full key then succeeds even if only the shared text exists. The
  // total printed at the end counts these copies too.
  for (const part of ['sublocation', 'sublocations', 'sublocation.index', ...parts, ...stats]) {
    const key = `sports:${sport.key}.${part}`;
    // The sport's own text, or the one that sports share.
    const text = texts.get(key) ?? texts.get(`sports:${part}`);
    if (text === undefined) faults.push(`${key} has no text`);
    else texts.set(key, text);
  }
}

for (const file of globSync('src/**/*.{ts,tsx}', { cwd: root, exclude: ['**/*.test.{ts,tsx}'] })) {
  const code = read(file);
  if (!/['"`]\w+:/.test(code)) continue;
  const program = parse(code, {
    sourceType: 'module',
    plugins: [
      'typescript',
      'decorators',
      'decoratorAutoAccessors',
      ...(file.endsWith('x') ? ['jsx' as const] : []),
    ],
  });
  visit(program.program as unknown as Node, (node, fault) =>
    faults.push(`${file}:${node.loc.start.line} ${fault}`),
  );
}

for (const fault of faults) console.error(fault);
if (faults.length > 0) process.exit(1);
console.log(`${texts.size} texts in order`);

function readTexts(): void {
  const index = read('src/texts/index.ts');
  // The back-reference demands that a property and its JSON file have the same name; an entry
  // where they differ doesn't count as loaded.
  const loaded = Array.from(
    index.matchAll(/^ +(\w+): \(\) =>\s+require\('(?:\.|contract\/texts)\/\1\.json'\)/gm),
    (found) => found[1]!,
  );
  const files = globSync('{src,contract}/texts/*.json', { cwd: root });
  for (const namespace of loaded)
    if (!files.some((file) => basename(file, '.json') === namespace))
      faults.push(`src/texts/${namespace}.json is missing`);
  for (const file of files) {
    const namespace = basename(file, '.json');
    namespaces.add(namespace);
    if (!loaded.includes(namespace)) faults.push(`${file} is not loaded by src/texts/index.ts`);
    for (const name of repeatedKeys(read(file))) faults.push(`${namespace}:${name} is defined twice`);
    const definitions: Record<string, Record<string, string>> = JSON.parse(read(file));
    for (const [name, definition] of Object.entries(definitions)) {
      const key = `${namespace}:${name}`;
      // A key without English is stored with an empty text, so the places that use it aren't
      // reported as well.
      const english = definition.en ?? '';
      texts.set(key, english);
      for (const language of Object.values(contract.Language)) {
        const text = definition[language];
        if (!text) faults.push(`${key} has no text in "${language}"`);
        else if (String(placeholders(text)) !== String(placeholders(english))) {
          faults.push(`${key} has other placeholders in "${language}"`);
        }
        if (text && hasMalformedPlural(text))
          faults.push(`${key} has a plural in "${language}" that is not \${count|singular|plural}`);
      }
      // "${count} games" is a fault, while "${count|game|games}" passes because COUNT wants the
      // closing brace straight after the name. Only English is tested.
      if (FIXED_PLURAL.test(english) || AVOIDED_PLURAL.test(english))
        faults.push(`${key} needs a singular and a plural form in "en"`);
    }
  }
}

/** `JSON.parse` silently keeps the last of two equal keys. */
function repeatedKeys(json: string): string[] {
  // JSON is also a valid expression, so the parser yields the properties with duplicates intact.
  // Only the top-level names are compared, not the languages inside a definition.
  const { properties } = parseExpression(json) as unknown as Node;
  const names: string[] = properties.map(({ key }: Node) => key.value);
  return names.filter((name, index) => names.indexOf(name) !== index);
}

function placeholders(text: string): string[] {
  // "${num} of ${count|game|games}" gives count and num. Dropping repeats and sorting lets a
  // translation use its placeholders in another order or more than once.
  return [...new Set(Array.from(text.matchAll(/\$\{([^}|]*)/g), (found) => found[1]!))].sort();
}

function hasMalformedPlural(text: string): boolean {
  // After the name must come exactly two forms, neither of them empty: "game|games" passes, "game"
  // and "a|b|c" don't.
  return text.matchAll(/\$\{[^}|]*\|([^}]*)\}/g).some(([, forms]) => !/^[^|$]+\|[^|$]+$/.test(forms!));
}

interface Node {
  type: string;
  loc: { start: { line: number } };
  [field: string]: any;
}
type Report = (node: Node, fault: string) => void;

/** The parts of a string expression. Null marks a part that is only known at run time. */
function piecesOf(node: Node): (string | null)[] {
  if (node.type === 'StringLiteral') return [node.value];
  if (node.type === 'TemplateLiteral') {
    // Quasis surround the expressions, so an unknown part belongs before each one but the first:
    // `meets:${a}.b` gives "meets:", null and ".b".
    return node.quasis.flatMap((quasi: Node, i: number) =>
      i > 0 ? [null, quasi.value.cooked] : [quasi.value.cooked],
    );
  }
  if (node.type === 'BinaryExpression' && node.operator === '+') {
    return [...piecesOf(node.left), ...piecesOf(node.right)];
  }
  return [null];
}

function visit(node: Node, report: Report): void {
  const fault = node.type === 'CallExpression' ? faultOfLookUp(node) : faultOfKey(piecesOf(node));
  // A fault ends the descent, so a string inside a reported expression isn't reported a second
  // time. Without one the children are visited, which is how the key argument of a call still
  // reaches faultOfKey.
  if (fault) return report(node, fault);
  for (const field in node) {
    const value = node[field];
    if (value === null || typeof value !== 'object' || field === 'loc') continue;
    for (const child of Array.isArray(value) ? value : [value]) if (child?.type) visit(child, report);
  }
}

function faultOfKey([start, ...rest]: (string | null)[]): string | undefined {
  // A space or slash after the colon rules a string out, which leaves prose such as "Note: …" and
  // anything with "://" alone.
  const namespace = start?.match(/^(\w+):(?![\s/])/)?.[1];
  if (!start || !namespace || !namespaces.has(namespace)) return;
  if (rest.length === 0) {
    if (texts.has(start)) return;
    // A key prefix that is completed elsewhere, as in a table of prefixes.
    if (!/[.:_]$/.test(start)) return `${start} has no text`;
    rest = [null];
  }
  const ending = rest.slice(1).join('');
  // The family is checked only if the single unknown part comes right after the start. With
  // literal text behind it, the start must also end in a dot: `common:age.${a}.short` tries every
  // PlayerAgeGroup value, while `meets:${a}_short` goes on to the looser test below.
  const members =
    rest.lastIndexOf(null) === 0 && (!ending || start.endsWith('.')) ? FAMILIES[start] : undefined;
  const missing = members?.map((member) => start + member + ending).filter((key) => !texts.has(key));
  if (missing?.length) return `${missing.join(', ')} has no text`;

  const pieces = [start, ...rest];
  // One text that fits is enough here, since an unknown part may stand for anything:
  // `meets:${a}_short` accepts whatever key starts with "meets:" and ends in "_short".
  const shape = new RegExp(
    `^${pieces.map((piece) => (piece === null ? '.*' : RegExp.escape(piece))).join('')}$`,
  );
  if (!texts.keys().some((key) => shape.test(key)))
    return `${pieces.map((piece) => piece ?? '…').join('')} has no text`;
}

/** `i18n.s('namespace:key', { … })`: here the namespace must exist, and every placeholder get its value. */
function faultOfLookUp({ callee, arguments: [key, values] }: Node): string | undefined {
  if (callee.property?.name !== 's' || callee.object.name !== 'i18n' || !key) return;
  const [start, ...rest] = piecesOf(key);
  if (!start) return;
  // Elsewhere a string with an unknown prefix is ignored, but as the key of a look-up it is a
  // fault, and so is one with no colon.
  if (!namespaces.has(start.split(':')[0]!)) return `${start} is in no namespace`;
  // Placeholders can be compared only for a fully literal key. A missing text isn't reported here:
  // visit() goes on to the argument itself, and faultOfKey reports it.
  const text = rest.length === 0 && texts.get(start);
  if (!text) return;
  // A variable or a spread hides which names it brings, so the check stops.
  if (values && (values.type !== 'ObjectExpression' || values.properties.some((each: Node) => !each.key)))
    return;
  const given = (values?.properties ?? []).map((each: Node) => each.key.name ?? each.key.value);
  const missing = placeholders(text).filter((name) => !given.includes(name));
  if (missing.length > 0) return `${start} is not given ${missing.join(', ')}`;
}
