/*
 * Tells screens which features and games are on, whether money out is locked and whether
 * maintenance is running, from one record that the hook's users share. A load passes through
 * `fetchFeatureFlags` and `readFlags`, which turn a malformed or failed answer into a complete
 * record; a socket push replaces the maintenance part, and the flags if it brings them. Each
 * mounted hook mirrors the shared copy in its own state and asks for news on mount, after a
 * reconnect and on return to the foreground. Missing data leaves features on and money out
 * unlocked.
 */
import { useEffect, useState } from 'react';

import { callApi } from '@/core/api/callApi';
import { createSharedCopy } from '@/core/api/sharedCopy';
import { useReconnect } from '@/core/socket/useSocket';
import { useSocketEvent } from '@/core/socket/useSocketEvent';
import { isObject, isString } from '@/core/text/textUtils';
import { subscribeForeground } from '@/platform/appState';

type MaintenanceInfo = {
  readonly active: boolean;
  readonly message: string;
  readonly scheduled: boolean;
  /** ISO text of the planned start. */
  readonly starts_at: string | null;
};

type GameRender = { readonly nova_profile: 'A' | 'B' | 'C'; readonly diagnostics: boolean };

export type FeatureFlags = {
  /** A missing key counts as on. */
  readonly flags: Readonly<Record<string, unknown>>;
  /**
   * Kept as text because `isGameEnabled` compares text, so 7 and '7' mean the same game.
   */
  readonly disabled_game_ids: readonly string[];
  /**
   * Absent from `EMPTY_FLAGS`, which counts as not locked.
   */
  readonly money_out_locked?: boolean;
  readonly game_render?: GameRender;
  readonly maintenance: MaintenanceInfo;
};

export const FEATURE_FLAG = {
  DEPOSITS: 'deposits_enabled',
  WITHDRAWALS: 'withdrawals_enabled',
  TOURNAMENT_ENTRY: 'tournament_entry_enabled',
  SIGNUP: 'signup_enabled',
  SOCIAL_LOGIN: 'social_login_enabled',
} as const;

const DEFAULT_GAME_RENDER: GameRender = { nova_profile: 'B', diagnostics: false };

/** The flags before the first load and after a failed one: everything is on. */
const EMPTY_FLAGS: FeatureFlags = {
  flags: {},
  disabled_game_ids: [],
  maintenance: { active: false, message: '', scheduled: false, starts_at: null },
};

const MAINTENANCE_CHANGED = 'platform:maintenance-changed';
/**
 * Created once per module, outside the hook, so that its users share one record and one load.
 */
const shared = createSharedCopy(fetchFeatureFlags);

export function useFeatureFlags() {
  // A screen that mounts later starts with the copy already there, so it doesn't first show the
  // defaults.
  const [flags, setFlags] = useState(() => shared.newest() ?? EMPTY_FLAGS);

  useEffect(() => {
    // Subscribes before loading, so that the outcome of the load can't be missed.
    const stopListening = shared.subscribe(setFlags);
    void shared.load();
    const stopWatching = subscribeForeground((isForeground) => {
      if (isForeground) void shared.freshen();
    });
    return () => {
      stopListening();
      stopWatching();
    };
  }, []);

  // With several hooks mounted, one push may be applied more than once; it sets whole values, so
  // the result is the same.
  useSocketEvent(MAINTENANCE_CHANGED, applyMaintenancePush);

  // Maintenance may have begun or ended while no push could arrive.
  useReconnect(shared.load);

  return {
    flags,
    enabled: (key: string) => isFeatureEnabled(flags, key),
    gameEnabled: (gameId: string | number) => isGameEnabled(flags, gameId),
    moneyOutLocked: isMoneyOutLocked(flags),
    maintenance: flags.maintenance,
    gameRender: flags.game_render ?? DEFAULT_GAME_RENDER,
    refresh: shared.refresh,
  };
}

export const isUnderMaintenance = () => shared.newest()?.maintenance.active === true;

function isFeatureEnabled(flags: FeatureFlags | null | undefined, key: string): boolean {
  // Compares strictly: null, 0 or the text 'false' leaves the feature on.
  return flags?.flags[key] !== false;
}

function isGameEnabled(flags: FeatureFlags | null | undefined, gameId: string | number): boolean {
  return !flags?.disabled_game_ids.includes(String(gameId));
}

function isMoneyOutLocked(flags: FeatureFlags | null | undefined): boolean {
  return flags?.money_out_locked === true;
}

async function fetchFeatureFlags(): Promise<FeatureFlags> {
  try {
    // An error ends in the `catch`, so the shared copy receives a usable record and not a
    // rejection.
    return readFlags((await callApi('GET', '/v1/feature-flags', { fallback: '' })).data);
  } catch {
    return EMPTY_FLAGS;
  }
}

/** Applies a maintenance push. It carries the whole state, so a push without `maintenance` ends the maintenance. */
function applyMaintenancePush(push: unknown): void {
  const { flags, maintenance } = isObject(push) ? push : {};
  // Read before the push, to know whether the other fields rest on a loaded record or on defaults.
  // In the second case the load at the end fetches the real ones.
  const known = shared.newest();
  shared.push({
    ...(known ?? EMPTY_FLAGS),
    ...(isObject(flags) && { flags }),
    maintenance: readMaintenance(maintenance, Boolean),
  });
  if (!known) void shared.load();
}

/**
 * Checks each field by itself, so one malformed field falls back to its default without costing
 * the others.
 */
function readFlags(data: unknown): FeatureFlags {
  const { flags, disabled_game_ids, money_out_locked, game_render, maintenance } = isObject(data) ? data : {};
  const render = isObject(game_render) ? game_render : {};
  const profile = render.nova_profile;
  return {
    flags: isObject(flags) ? flags : {},
    disabled_game_ids: Array.isArray(disabled_game_ids) ? disabled_game_ids.map(String) : [],
    money_out_locked: money_out_locked === true,
    game_render: {
      nova_profile: profile === 'A' || profile === 'C' ? profile : 'B',
      diagnostics: render.diagnostics === true,
    },
    maintenance: readMaintenance(maintenance, (value) => value === true),
  };
}

/**
 * `isOn` lets the two sources differ: `active: 1` counts as on in a push, which uses `Boolean`,
 * but as off in a loaded record, which needs exactly `true`.
 */
function readMaintenance(told: unknown, isOn: (value: unknown) => boolean): MaintenanceInfo {
  const { active, message, scheduled, starts_at } = isObject(told) ? told : {};
  return {
    active: isOn(active),
    message: isString(message) ? message : '',
    scheduled: isOn(scheduled),
    starts_at: isString(starts_at) ? starts_at : null,
  };
}
