import type { SchemeAnswer } from '../platform';

/** Functions of the window layer that the page script can call. */
export interface PageCalls {
  /** Sends a request to the main process. */
  request(channel: string, args: unknown[]): unknown;
  message(channel: string, args: unknown[]): void;
  /** Loads a URL with one of the main process's own schemes. */
  load(url: string): SchemeAnswer;
  /** Reports a URL that the page wanted to open in a new window, but may not. */
  leave(url: string): void;
  painted(): void;
  resized(): void;
  'fullscreen-changed'(): void;
  pressed(key: string): void;
}

/** A letter from the page: a call. `id` is set if the page expects an answer. */
export interface PageLetter {
  call: keyof PageCalls;
  args: unknown[];
  id?: number;
}

/** A letter to the page: the answer to a call. */
export type Answer = { id: number; value: unknown } | { id: number; error: string };

/** A letter to the page: a message of the main process. */
export interface Message {
  channel: string;
  values: unknown[];
}

/** The label with which the page script logs its `PageLink` to the console, where the window layer finds it. */
export const LINK = 'window layer';

/**
 * The object in the page through which the window layer exchanges letters with it. A letter is a line of JSON; see
 * `writeMarked`. Letters leave the page in the order in which they were written. Byte arrays that belong to them are
 * transferred separately, when they are read.
 */
export interface PageLink {
  /** Waits until the page has written something, and returns the next piece of it. */
  collect(): Promise<string>;
  /** Returns a byte array that belongs to a call, or null if the call has been answered. */
  read(id: number, place: number): Blob | null;
  /**
   * Takes a piece of a letter's text, or with `place` a base64 piece of the byte array with this index. The end of the
   * text has to come last.
   */
  receive(letter: number, piece: string, place?: number): void;
}
