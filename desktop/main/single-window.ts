import { taskQueue } from '#shared/lib/task-queue';
import type { DesktopWindow } from '../platform/platform';

/** Holds at most one open window. What is asked of it is done in turn, as opening takes a while. */
export class SingleWindow {
  readonly #inTurn = taskQueue();
  #window: DesktopWindow | null = null;

  get current(): DesktopWindow | null {
    return this.#window?.destroyed ? null : this.#window;
  }

  /** The window as it is once everything asked for until now has been done. */
  settled(): Promise<DesktopWindow | null> {
    return this.#inTurn(async () => this.current);
  }

  /** Focuses the open window, or opens one if it can. Answers whether one is open then. */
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
