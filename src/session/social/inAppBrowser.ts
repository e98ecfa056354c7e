const BROWSERS = [
  ['instagram', /\bInstagram\b/i],
  ['facebook', /\bFBA[NV]\/|FB_IAB|FBIOS|Messenger/i],
  ['whatsapp', /WhatsApp/i],
  ['tiktok', /musical_ly|BytedanceWebview|TikTok/i],
  ['line', /\bLine\//],
  ['snapchat', /Snapchat/i],
] as const;

/** The app whose built-in browser shows the page, or null for a real browser. */
export function detectInAppBrowser(agent: string): (typeof BROWSERS)[number][0] | null {
  return BROWSERS.find(([, tokens]) => tokens.test(agent))?.[0] ?? null;
}

export function isAndroidAgent(agent: string): boolean {
  return /Android/i.test(agent);
}

/** An intent link that opens the same page in Chrome; null unless the URL is https. */
export function chromeIntentUrl(address: string): string | null {
  const [, rest] = /^https:\/\/(.*)$/i.exec(address) ?? [];
  return rest === undefined ? null : `intent://${rest}#Intent;scheme=https;package=com.android.chrome;end`;
}
