module.exports = require('../../tools/otherEntry.cjs')('./test/kit/index.ts');
