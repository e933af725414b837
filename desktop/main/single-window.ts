import { taskQueue } from '#shared/lib/task-queue';
import type { DesktopWindow } from '../platform/platform';

/** Holds at most one open window. Calls are queued, because opening a window takes a while. */
export class SingleWindow {
  readonly #inTurn = taskQueue();
  #window: DesktopWindow | null = null;

  get current(): DesktopWindow | null {
    return this.#window?.destroyed ? null : this.#window;
  }

  /** The window after all previous calls have been completed. */
  settled(): Promise<DesktopWindow | null> {
    return this.#inTurn(async () => this.current);
  }

  /** Focuses the open window, or opens one if `open` is given. Returns whether a window is open afterwards. */
  show(open: (() => Promise<DesktopWindow>) | null): Promise<boolean> {
    return this.#inTurn(async () => {
      if (this.current !== null) this.current.focus();
      else if (open !== null) this.#window = await open();
      return this.current !== null;
    });
  }

  close(): Promise<void> {
    return this.#inTurn(async () => this.current?.close());
  }
}
