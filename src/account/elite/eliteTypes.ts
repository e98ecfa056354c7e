import * as v from 'valibot';

import { finiteNumber, minorUnits, numberOrZero, optionalFlag, optionalText, orNull } from '@/core/api/schemas';

export type EliteState = v.InferOutput<typeof eliteState>;
export const eliteState = v.object({
  elite: optionalFlag,
  /** "opt_in" when the player chose Go Elite; anything else means Elite by results. */
  source: optionalText,
  /** Staff may join regular and Elite games, and are never paid a prize. */
  staff_player: optionalFlag,
  may_go_elite: optionalFlag,
  may_switch_back: optionalFlag,
  /** The first day on which a player who opted in may return to regular games. */
  switch_back_from: optionalText,
  /** This week's reward: `base` for playing `needed` games, and `win_extra` more once one is `won`. */
  weekly: orNull(
    v.object({
      games: numberOrZero,
      needed: finiteNumber,
      base: minorUnits,
      won: optionalFlag,
      win_extra: minorUnits,
      currency: v.string(),
      last_week: orNull(v.object({ amount: minorUnits, currency: v.string() })),
    }),
  ),
});

/** Whether the player's wins in paid games are posted in the community chat. */
export type ShareWinsState = v.InferOutput<typeof shareWinsState>;
export const shareWinsState = v.object({ share_wins: v.boolean() });
