/** What the phone's system says: its files, and the graphics context that it gives. */
const mockPhone = { files: [] as string[], context: {} as object | null };

jest.mock('expo-device', () => ({ isDevice: true, isRootedExperimentalAsync: async () => true }));
jest.mock('expo-file-system', () => ({
  File: class {
    exists: boolean;
    constructor(uri: string) {
      this.exists = mockPhone.files.includes(uri);
    }
  },
}));
jest.mock('expo-gl', () => ({
  GLView: ({ onContextCreate }: { onContextCreate: (context: object) => void }) => {
    if (mockPhone.context) setTimeout(onContextCreate, 10, mockPhone.context);
    return null;
  },
}));

const ES3 = { texImage3D: () => undefined };
const ES2 = {};
const SU = 'file:///system/xbin/su';

// expo-device calls every one of these phones rooted, as it does with a new phone whose build tags hold "test-keys".
test.each([
  ['an unmodified phone', [], ES3, ['2048', 'rivu-zizi'], null],
  ['a rooted phone', [SU], ES3, ['2048'], /system has been modified/],
  ['a phone without 3D textures', [], ES2, ['2048', 'rivu-zizi'], /can't draw 3D games/],
  ['a phone without 3D textures', [], ES2, ['2048', 'marble'], null],
  ['a phone that gives no context', [], null, ['rivu-zizi'], null],
  ['a phone whose app lacks one of the games', [], ES3, ['2048', 'brand-new'], /^Update Brevanto/],
])('%s with %j, asked for a prize game', async (_, files, context, slugs, problem) => {
  Object.assign(mockPhone, { files, context });
  jest.resetModules();
  // The modules that the problem is asked of, with the React that they use.
  const { phoneProblem } = require('./phoneProblem') as typeof import('./phoneProblem');
  const { GraphicsTrial } = require('@/platform/graphics') as typeof import('@/platform/graphics');
  const { render } = require('@testing-library/react-native/pure') as typeof import('@testing-library/react-native');
  render(<GraphicsTrial />);
  const answer = await phoneProblem(slugs);
  if (problem) expect(answer).toMatch(problem);
  else expect(answer).toBeNull();
});
