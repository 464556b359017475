const { existsSync, mkdirSync, readdirSync, readFileSync, writeFileSync } = require('node:fs');
const { basename, join } = require('node:path');

const LANGUAGES = ['en', 'vi'];
const root = join(__dirname, '..');
const sources = [join(root, 'src', 'texts'), join(root, 'contract', 'texts')];
const output = join(root, '.generated');
const fileOf = (language) => join(output, `texts-${language}.js`);

/** A text that lacks the language falls back to English. */
function textsOf(language) {
  const namespaces = {};
  const files = sources.flatMap((folder) => readdirSync(folder).map((name) => join(folder, name)));
  for (const file of files.filter((name) => name.endsWith('.json'))) {
    const definitions = Object.entries(JSON.parse(readFileSync(file, 'utf8')));
    const texts = definitions.map(([key, text]) => [key, text[language] || text.en]);
    namespaces[basename(file, '.json')] = Object.fromEntries(texts);
  }
  return namespaces;
}

function writeLanguages() {
  mkdirSync(output, { recursive: true });
  for (const language of LANGUAGES) {
    const file = fileOf(language);
    // Engines read JSON faster than the same data as an object literal.
    const code = `export default JSON.parse(${JSON.stringify(JSON.stringify(textsOf(language)))});\n`;
    if (!existsSync(file) || readFileSync(file, 'utf8') !== code) writeFileSync(file, code);
  }
}

/**
 * The source files keep both languages side by side. This writes one file per language and gives a Metro resolver that
 * makes each a chunk of the production web build. Development keeps the source files, so that edits reload.
 */
module.exports = function splitTexts() {
  writeLanguages();
  return (context, name, platform) => {
    if (name.startsWith('texts-of/')) return { type: 'sourceFile', filePath: fileOf(basename(name)) };
    const isSplit = name === '~/texts' && platform === 'web' && !context.dev;
    return context.resolveRequest(context, isSplit ? '~/texts/byLanguage' : name, platform);
  };
};
