// Tests which source decides the country: the hint from `setEdgeCountry`, then an outside service,
// then the phone's regions. The first region, '419', is no two-letter code, so an expected 'GH'
// shows that it is passed over.
jest.mock('@/platform/locale', () => ({ preferredRegions: () => ['419', 'gh'] }));

/**
 * The module remembers its answer, so each case needs a new copy: after the reset, `require` runs
 * it again.
 */
function fresh(): typeof import('./detectCountry') {
  jest.resetModules();
  return require('./detectCountry');
}

test.each<[string, () => Promise<Response>, string | null]>([
  ['the outside service', async () => Response.json({ country_code: 'ke' }), 'KE'],
  ['its older field', async () => Response.json({ country: 'Ng ' }), 'NG'],
  ['the phone when that is refused', async () => new Response('', { status: 429 }), 'GH'],
  ['the phone when that is unreadable', async () => new Response('<html>'), 'GH'],
])('the country comes from %s, once', async (_, answer, country) => {
  const ask = jest.spyOn(globalThis, 'fetch').mockImplementation(answer);
  // Spying on an already spied `fetch` returns the same spy, so calls from the previous case would
  // spoil the count below.
  ask.mockClear();
  const { detectCountry } = fresh();
  expect(await detectCountry()).toBe(country);
  expect(await detectCountry()).toBe(country);
  expect(ask).toHaveBeenCalledTimes(1);
  expect(JSON.stringify(ask.mock.calls)).not.toMatch(/authorization/i);
});

test("the service's hint comes first, and an invalid one changes nothing", async () => {
  const { detectCountry, setEdgeCountry } = fresh();
  setEdgeCountry(' gh ');
  expect(await detectCountry()).toBe('GH');
  setEdgeCountry('Ghana');
  expect(await detectCountry()).toBe('GH');
});
