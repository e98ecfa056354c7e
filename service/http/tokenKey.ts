/**
 * Signs what the service gives out and later takes back. The same in every run, so that sessions outlive a
 * restart; whoever opens a local service to others sets a key of their own.
 */
export const TOKEN_KEY = process.env.BREVANTO_SERVICE_TOKEN_KEY ?? 'local-development-only-not-a-secret';
