/** The numbers that tune the game: metres, seconds and radians. */
export { FIXED_DT } from '@/play/loop/fixedDt';

export const ENGINE_VERSION = 10;

/** The shortest time between a soldier's laser and its shot, also after the player has changed slot. */
export const TELEGRAPH_MIN_S = 0.4;

export const PLAYER_HP = 100;
export const MAG_SIZE = 24;
export const FIRE_INTERVAL_S = 0.16;
export const RELOAD_S = 1.4;

/** The time to rise fully from a duck, or to duck fully. */
export const EXPOSE_S = 0.18;
export const EYE_STAND = 1.6;
export const EYE_CROUCH = 1;

/** The player's own wall, the same at every station. It stops only the soldiers' shots. */
export const PLAYER_COVER = { x0: -3.8, x1: 3.8, y0: 0, y1: 1.15, z0: -0.95, z1: -0.55 } as const;
export const SLOT_X = 2.2;
export const SLOT_MOVE_S = 0.3;
export const SLOT_COOLDOWN_S = 0.5;

/** A blast this near a cover's centre destroys it. */
export const COVER_BLAST_R = 2.4;

/** A tap this far beside a soldier still picks it. */
export const TAP_CONE_RAD = radians(6);

export const GRENADE_COOLDOWN_S = 10;
export const GRENADE_FUSE_S = 1;
export const GRENADE_RADIUS = 4.5;
export const GRENADE_DAMAGE = 8;
export const GRENADE_RANGE = 30;
export const HEAD_DAMAGE = 3;
export const BODY_DAMAGE = 1;

/** Regular waves; from `BOSS_WAVE` on, every wave is a commander's. */
export const WAVES = 8;
export const BOSS_WAVE = 9;
export const INTERMISSION_S = 3;
export const MEDKIT_HP = 40;
export const COMMANDER_BONUS = 500;
/** How much more health each commander has than the one before. */
export const COMMANDER_HP_STEP = 8;

export const KILL_POINTS = 100;
export const HEADSHOT_POINTS = 50;
/** Points lost for every hit that the player takes. */
export const DAMAGE_PENALTY = 25;
export const ACCURACY_BONUS_MAX = 1000;
export const ACCURACY_MIN_SHOTS = 10;
export const STREAK_STEP = 0.1;
export const STREAK_CAP = 10;

/** How far the view can turn to either side. */
export const YAW_LIMIT = radians(65);
export const PITCH_MIN = radians(-20);
export const PITCH_MAX = radians(25);
/** The fastest turn of the view, per second. */
export const TURN_RATE_MAX = radians(600);
/** The aim assist reaches soldiers this far beside the crosshair. */
export const ASSIST_RAD = radians(4.5);

export function radians(degrees: number): number {
  return (degrees * Math.PI) / 180;
}
