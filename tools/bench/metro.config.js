module.exports = require('../otherEntry')('./tools/bench/blank.ts');
