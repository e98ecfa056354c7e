/*
 * Reads the sources as text and tests each path found in them against patterns made from the route
 * files' names: `(app)/user/[id]/index.tsx` becomes `^/user/[^/]+$`. The folders are relative, so
 * it has to run from the project's root.
 */
import { readdirSync, readFileSync } from 'node:fs';

/** These hold prefixes and patterns of paths, not places to go to. */
const PARSERS = /(postLoginRoute|appLinks|screenRoute|sharedLinks|JoinCodeForwarder|FollowLink|useWayBack)\.tsx?$/;

const filesIn = (folder: string) =>
  readdirSync(folder, { recursive: true, encoding: 'utf8' }).filter((file) => /(?<!\.test)\.tsx?$/.test(file));

/** The route that takes every path under "/auth" is left out: it would hide a misspelt one. */
const routes = filesIn('src/routes')
  .filter((file) => !/_layout|\+|\[\.\.\./.test(file))
  .map((file) => `/${file}`.replace(/\/\(\w+\)/g, '').replace(/(\/index)?\.tsx$/, ''))
  .map((route) => new RegExp(`^${route.replace(/\[\w+\]/g, '[^/]+')}$`));

test('every path that the app or the service links to has a route', () => {
  const sources = ['src', 'service']
    .flatMap((folder) => filesIn(folder).map((file) => `${folder}/${file}`))
    .filter((file) => !PARSERS.test(file))
    .map((file) => ({ file, code: readFileSync(file, 'utf8') }));
  const constants = new Map(
    sources.flatMap(({ code }) =>
      [...code.matchAll(/const ([A-Z_]+) = '(\/user\/.*)';/g)].map(([, name, path]) => [name, path]),
    ),
  );
  const targets = sources.flatMap(({ file, code }) => {
    // A known constant is replaced by its path, anything else by `x`, which fits a `[id]` segment:
    // `/user/game/${id}` is tested as `/user/game/x`.
    const spelledOut = code.replace(/\$\{([^}]*)\}/g, (_, name: string) => constants.get(name) ?? 'x');
    const paths = spelledOut.matchAll(/(?<=['"`]|`x|\/open)\/(user|auth|play|invite|join)\b[^'"`?\s]*/g);
    return [...paths].map(([path]) => ({ file, path }));
  });

  // If the search above stopped finding paths, the next check would pass on an empty list.
  expect(targets.length).toBeGreaterThan(100);
  expect(targets.filter(({ path }) => !routes.some((route) => route.test(path)))).toEqual([]);
});
