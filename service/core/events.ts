import type { Service } from '../service';

/**
 * Events that let one area notify others without importing them. An area declares its own beside the code that
 * announces them: `declare module '../../core/events' { interface Events { depositCredited: { … } } }`.
 */
export interface Events {}

export type Listeners = { readonly [Name in keyof Events]?: (service: Service, event: Events[Name]) => void };

/** Calls, at once, the listener that each area has for this event. */
export function announce<Name extends keyof Events>(service: Service, name: Name, event: Events[Name]): void {
  for (const area of service.areas) area.listeners?.[name]?.(service, event);
}
