const { readdirSync } = require('node:fs');
const { join, sep } = require('node:path');

const SRC = join(__dirname, '..', '..', 'src');

/** The games' rules: pure code that loops over whole boards. */
const RULES = /^games\/(?:[^/]+\/(?:rules\/.+|engine\.ts)|(?:seeded|physics)\/.+)$/;
/** What runs in every frame or move of a game. None of it is loaded before a game opens. */
const PER_FRAME = /^(?:games\/(?!practice\/)[^/]+\/.+|play\/loop\/.+|play\/attempt\/(?:gameRoom|replayRecorder)\.ts)$/;

const inSrc = (file) => (file.startsWith(SRC + sep) ? file.slice(SRC.length + 1).replaceAll(sep, '/') : '');

/** Whether a file is part of a game's rules. Babel asks without a file name too. */
exports.isRules = (file = '') => RULES.test(inSrc(file));

/** The files whose imports are resolved once at load, as the block list of Metro's `inlineRequires`. */
exports.perFrameFiles = () =>
  Object.fromEntries(
    readdirSync(SRC, { recursive: true })
      .map((name) => join(SRC, name))
      .filter((file) => PER_FRAME.test(inSrc(file)))
      .map((file) => [file, true]),
  );
