/*
 * Turns one import function into components that can be rendered before their code has arrived.
 * The screens of one `lazyScreens` call share a chunk, whose state ends as the module or as
 * 'failed'. A preload or the first mount starts the download, and each change of state redraws the
 * mounted screens.
 */
import { createElement, useEffect, useSyncExternalStore, type ComponentType } from 'react';

import { createListeners } from '@/core/listeners';
import { Screen } from '@/kit/controls/Screen';

import { EmptyState } from './EmptyState';

type Chunk<Module extends object> = ReturnType<typeof createChunk<Module>>;

/**
 * Screens whose code a browser downloads as a chunk of its own. React's `lazy` would throw a failed download at the
 * error boundary and never try again; these offer "Retry", and render at once when the chunk is already there.
 */
export function lazyScreens<Module extends object>(importModule: () => Promise<Module>) {
  const chunk = createChunk(importModule);
  return {
    preload: chunk.load,
    // Call this once per screen, outside rendering: each call makes a new component type, and
    // React would remount the screen and lose its state.
    screen<Props extends object>(pick: (module: Module) => ComponentType<Props>): ComponentType<Props> {
      return (props) => <LazyScreen chunk={chunk} pick={pick} props={props} />;
    },
  };
}

function createChunk<Module extends object>(importModule: () => Promise<Module>) {
  const listeners = createListeners();
  // A loaded module is itself the state. `Module extends object` keeps it distinct from the three
  // strings.
  let state: Module | 'idle' | 'loading' | 'failed' = 'idle';

  function change(next: typeof state): void {
    state = next;
    listeners.tell();
  }

  async function download(): Promise<void> {
    change('loading');
    try {
      change(await importModule());
    } catch (error) {
      console.warn('A screen could not be loaded:', error);
      change('failed');
    }
  }

  return {
    state: () => state,
    subscribe: listeners.add,
    load(): void {
      // `download` sets 'loading' before its first await, so screens that mount together share one
      // request. After a success nothing is downloaded again.
      if (state === 'idle' || state === 'failed') void download();
    },
  };
}

type LazyScreenProps<Module extends object, Props> = {
  readonly chunk: Chunk<Module>;
  readonly pick: (module: Module) => ComponentType<Props>;
  readonly props: Props;
};

function LazyScreen<Module extends object, Props extends object>({
  chunk,
  pick,
  props,
}: LazyScreenProps<Module, Props>) {
  const state = useSyncExternalStore(chunk.subscribe, chunk.state);
  useEffect(() => chunk.load(), [chunk]);

  if (state === 'idle' || state === 'loading') return <Screen />;
  if (state !== 'failed') return createElement(pick(state), props);
  return (
    <Screen title="Brevanto" scroll>
      <EmptyState
        icon="cloud-offline-outline"
        title="Couldn't open this screen"
        text="Check your connection and try again."
        actions={[{ label: 'Retry', onPress: chunk.load }]}
      />
    </Screen>
  );
}
