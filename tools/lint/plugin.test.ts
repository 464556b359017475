/*
 * Runs the project's lint rules through the real oxlint program on sample lines and checks exactly
 * which ones it reports. The helper writes the samples into a temporary project, starts oxlint
 * there and turns the reported line numbers back into samples. Each test passes accepted samples
 * followed by faulty ones and expects just the faulty ones back.
 */
import { spawnSync } from 'node:child_process';
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

/** Lints these lines as a file of the meets feature, and returns those that break the rule. */
function rejected(rule: string, lines: string[]): string[] {
  const cwd = mkdtempSync(join(tmpdir(), 'lint-'));
  const config = { jsPlugins: [join(__dirname, 'plugin.ts')], rules: { [`zumaro/${rule}`]: 'error' } };
  writeFileSync(join(cwd, '.oxlintrc.json'), JSON.stringify(config));
  mkdirSync(join(cwd, 'src/overlays/meets/page'), { recursive: true });
  writeFileSync(join(cwd, 'src/overlays/meets/page/Page.ts'), lines.join(';\n'));
  const oxlint = join(__dirname, '../../node_modules/oxlint/bin/oxlint');
  const { stdout } = spawnSync(process.execPath, [oxlint, '-f', 'unix'], { cwd, encoding: 'utf8' });
  rmSync(cwd, { recursive: true });
  const numbers = [...stdout.matchAll(/Page\.ts:(\d+):.*zumaro/g)].map(([, line]) => Number(line));
  return lines.filter((_, index) => numbers.includes(index + 1));
}

// The samples are matched against the real tables in src/navigation/routes, so renaming a route
// there can break this test.
test('a string that starts like a route must match a row of the route table', () => {
  const good = [
    'post(`/overlays/share/meet/${id}`)',
    "post('/screens/discover')",
    'post(`/overlays/meet-detail/${id}/chat?at=${key}`)',
    'post(`/overlays/help/${page}`)',
    "post('/overlays/clubs/' + id)",
    "navigation.popByUrlFragment('/overlays/clubs')",
  ];
  const bad = [
    'post(`/overlays/shar/meet/${id}`)',
    "post('/overlays/share/meet')",
    'post(`/overlays/clubs/${id}/setings`)',
    "const row = { uri: '/screens/hom' }",
    "navigation.popByUrlFragment('/overlays/clbs')",
  ];
  expect(rejected('known-route', [...good, ...bad])).toEqual(bad);
});

test('a feature imports its own files and shared code, but no other feature', () => {
  const good = ["import '../notes'", "import '~/overlays/meets/notes'", "import '~/components/ui'"];
  // Page.ts lies in src/overlays/meets/page, so '../../chats' means overlays/chats. The layer is
  // part of a feature's name, which makes screens/meets a different feature from overlays/meets.
  const bad = [
    "import '~/overlays/chats/ChatOverlay'",
    "import type { A } from '../../chats/ChatOverlay'",
    "export * from '../../../screens/home'",
    "import('~/screens/meets/Screen')",
  ];
  expect(rejected('no-cross-feature-import', [...good, ...bad])).toEqual(bad);
});
