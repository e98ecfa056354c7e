/*
 * Reports playback without making a sound: play, pause and seekTo go through #use, which throws
 * after release, and then #tell, which copies the status onto the player's own fields and emits a
 * snapshot of them.
 */
import { host } from './host';
import { SharedObject } from './lenient';
import { guarded, later, newId } from './time';

type Source = { readonly uri?: string } | null;
type Status = { readonly isLoaded?: boolean; readonly playing?: boolean };

/** Plays nothing, and says that it does. Like the real one it throws once it has been released. */
export class AudioPlayer extends SharedObject {
  readonly id = newId();
  readonly #source: Source;
  #isReleased = false;
  isLoaded = false;
  playing = false;

  constructor(source: Source) {
    super();
    this.#source = source;
    later(() => this.#tell({ isLoaded: true }), 50);
  }

  play(): void {
    this.#use({ playing: true });
    host.asked('sound', this.#source?.uri);
  }

  pause(): void {
    this.#use({ playing: false });
  }

  async seekTo(): Promise<void> {
    // The empty status changes no field, yet listeners still get an update.
    this.#use({});
  }

  override release(): void {
    this.#isReleased = true;
  }

  #use(status: Status): void {
    if (this.#isReleased) throw new Error('Cannot use shared object that was already released');
    this.#tell(status);
  }

  #tell(status: Status): void {
    // Releasing doesn't cancel the loading timer from the constructor, so a late one ends quietly
    // here instead of throwing.
    if (this.#isReleased) return;
    Object.assign(this, status);
    const { id, isLoaded, playing } = this;
    guarded(() => this.emit('playbackStatusUpdate', { id, isLoaded, playing }));
  }
}
