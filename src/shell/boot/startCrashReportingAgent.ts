import { CRASH_AGENT_TOKEN, CRASH_AGENT_URL } from '@/core/settings/settings';
import { crashReporter } from '@/platform/crashReporter';

let started = false;

/** Starts crash reporting. Only the first call does anything, even if it fails. */
export function startCrashReportingAgent(): void {
  if (started) return;
  started = true;
  try {
    crashReporter.start(CRASH_AGENT_TOKEN, { address: CRASH_AGENT_URL });
  } catch (error) {
    console.error(error);
  }
}
