import type { DesktopWindow } from '../platform/platform';

/** Holds at most one open window, however often it is asked for. */
export class SingleWindow {
  #window: DesktopWindow | null = null;
  #opening: Promise<void> | null = null;

  get current(): DesktopWindow | null {
    return this.#window?.destroyed ? null : this.#window;
  }

  /** Focuses the open window, or opens one. */
  async show(open: () => Promise<DesktopWindow>): Promise<void> {
    if (this.current !== null) return this.current.focus();
    this.#opening ??= open()
      .then((window) => {
        this.#window = window;
      })
      .finally(() => {
        this.#opening = null;
      });
    await this.#opening;
  }

  /** Closes the window, even one that is only just opening. */
  async close(): Promise<void> {
    await this.#opening;
    this.current?.close();
  }
}
