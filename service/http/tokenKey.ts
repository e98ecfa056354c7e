/**
 * The key that signs tokens. The default is the same in every run, so that sessions survive a restart. Set your own
 * before exposing a local service to others.
 */
export const TOKEN_KEY = process.env.BREVANTO_SERVICE_TOKEN_KEY ?? 'local-development-only-not-a-secret';
