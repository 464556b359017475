// Gives Metro a configuration made for the entry `tools/bench/blank.ts`.
module.exports = require('../otherEntry.cjs')('./tools/bench/blank.ts');
