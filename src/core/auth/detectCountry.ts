import { GEOLOCATION_ORIGIN } from '@/core/settings/settings';
import { isObject, isString } from '@/core/text/textUtils';
import { preferredRegions } from '@/platform/locale';

const GEOLOCATION_LIMIT_MS = 3500;
const LOCALE_COUNTRIES = new Set(['NG', 'GH']);

let hint: string | null = null;
/** The detected country; undefined until the first detection. */
let detected: string | null | undefined;

/** Stores the country that the service derived from the player's connection. */
export function setEdgeCountry(code: string | null | undefined): void {
  const next = toCountryCode(code);
  if (next && next !== hint) detected = undefined;
  hint = next;
}

/** The player's two-letter country: the service's hint, else an outside service, else the phone's region. */
export async function detectCountry(force = false): Promise<string | null> {
  if (!force && detected !== undefined) return detected;
  const found = hint ?? (await fromIpGeolocation()) ?? fromLocale();
  // A hint that arrived during the lookup takes precedence.
  detected = hint ?? found;
  return detected;
}

/** @public */
export function getCachedDetectedCountry(): string | null {
  return detected ?? null;
}

/** Asks a third-party host, with plain `fetch` so that no bearer token or API header is sent there. */
async function fromIpGeolocation(): Promise<string | null> {
  const abort = new AbortController();
  const limit = setTimeout(() => abort.abort(), GEOLOCATION_LIMIT_MS);
  try {
    const answer = await fetch(`${GEOLOCATION_ORIGIN}/json/`, { signal: abort.signal, credentials: 'omit' });
    const body: unknown = answer.ok ? await answer.json() : null;
    return isObject(body) ? (toCountryCode(body.country_code) ?? toCountryCode(body.country)) : null;
  } catch {
    return null;
  } finally {
    clearTimeout(limit);
  }
}

function fromLocale(): string | null {
  try {
    const country = preferredRegions().map(toCountryCode).find(Boolean);
    return country && LOCALE_COUNTRIES.has(country) ? country : null;
  } catch {
    return null;
  }
}

function toCountryCode(value: unknown): string | null {
  const code = isString(value) ? value.trim().toUpperCase() : '';
  return /^[A-Z]{2}$/.test(code) ? code : null;
}
