/*
 * Reads facts about the native side out of the packages in `node_modules`, with patterns over
 * their source text. Versions and graphics are read on load, so a missing file fails the import at
 * once, while the Kotlin sources wait for the first `viewConfig`. Paths are relative, so the
 * process has to start in the folder that holds `node_modules`. The graphics numbers may be
 * decimal or hexadecimal: a caught "0x10" becomes 16.
 */
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

const text = (file: string) => readFileSync(join('node_modules', file), 'utf8');
const versionOf = (name: string) => (JSON.parse(text(`${name}/package.json`)) as { version: string }).version;
/** What the pattern's groups catch, for every match. */
const caught = (source: string, pattern: RegExp) =>
  Array.from(source.matchAll(pattern), ([, ...groups]) => groups.map(String));
const named = <Value>(entries: readonly (readonly [string, Value])[]) => Object.fromEntries(entries);

/** What the libraries' own native sources say, so that no list here grows old. */
export const nativeFacts = {
  versions: {
    reactNative: versionOf('react-native'),
    reanimated: versionOf('react-native-reanimated'),
    worklets: versionOf('react-native-worklets'),
  },
  graphics: {
    numbers: named(
      caught(text('expo-gl/common/EXWebGLConstants.def'), /^GL_CONSTANT\((\w+)\) *\/\* *(-?\w+)/gm).map(
        ([name = '', value]) => [name, Number(value)],
      ),
    ),
    methods: caught(text('expo-gl/common/EXWebGLMethods.def'), /^NATIVE_\w*METHOD\((\w+)/gm).flat(),
    missing: readdirSync('node_modules/expo-gl/common')
      .filter((file) => file.endsWith('.cpp'))
      .flatMap((file) => caught(text(`expo-gl/common/${file}`), /^UNIMPL_NATIVE_METHOD\((\w+)/gm).flat()),
  },
  /** The attributes and events of a view that one of Expo's modules brings. */
  viewConfig(module: string) {
    // Without a source that declares this name the text is empty, and so are both maps.
    const source = kotlin().find((file) => file.includes(`Name("${module}")`)) ?? '';
    // Cuts off what stands before the view, so that events which the module declares there for
    // itself aren't taken for the view's.
    const view = source.slice(source.indexOf(' View('));
    // First catches what is inside the brackets, then each name in it: `Events("onLoad",
    // "onError")` gives Load and Error, from which `topLoad` is registered as `onLoad`.
    const events = caught(view, /Events\(([^)]*)\)/g).flatMap(([names = '']) => caught(names, /"on(\w+)"/g).flat());
    return {
      validAttributes: named(caught(view, /Prop\("(\w+)"/g).map(([name = '']) => [name, true])),
      directEventTypes: named(events.map((name) => [`top${name}`, { registrationName: `on${name}` }])),
    };
  },
};

/**
 * Filled at the first call of `kotlin` and kept, as walking through the packages for every view
 * would repeat the same reading.
 */
let sources: string[] | undefined;
function kotlin(): string[] {
  // Only packages whose names start with "expo-" and that have an Android source folder count, and
  // of their files only those ending in "Module.kt".
  sources ??= readdirSync('node_modules')
    .map((name) => join(name, 'android/src/main/java'))
    .filter((folder) => folder.startsWith('expo-') && existsSync(join('node_modules', folder)))
    .flatMap((folder) =>
      readdirSync(join('node_modules', folder), { recursive: true, encoding: 'utf8' })
        .filter((file) => file.endsWith('Module.kt'))
        .map((file) => text(join(folder, file))),
    );
  return sources;
}
