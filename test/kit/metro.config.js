module.exports = require('../../tools/otherEntry')('./test/kit/index.ts');
