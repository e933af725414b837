import type { SchemeAnswer } from '../platform';

/** What the script in the page asks of the window layer. */
export interface PageCalls {
  /** A request to the main process. */
  request(channel: string, args: unknown[]): unknown;
  message(channel: string, args: unknown[]): void;
  /** Loads an address of one of the main process's own schemes. */
  load(url: string): SchemeAnswer;
  /** Tells of an address that was about to open in a window of its own. */
  leave(url: string): void;
  painted(): void;
  resized(): void;
  'fullscreen-changed'(): void;
  pressed(key: string): void;
}

/** From the page: a call, with a number when it expects an answer. */
export interface PageLetter {
  call: keyof PageCalls;
  args: unknown[];
  id?: number;
}

/** To the page: the answer to one of its calls. */
export type Answer = { id: number; value: unknown } | { id: number; error: string };

/** To the page: a message of the main process. */
export interface Message {
  channel: string;
  values: unknown[];
}

/** Under this name the page script reports its end of the line to the console, where the window layer takes it. */
export const LINK = 'window layer';

/**
 * The page's end of the line, on which the window layer calls. Letters are lines of marked JSON. They leave the page
 * in the order in which they were written, whatever bytes belong to them: those are read when somebody wants them.
 */
export interface PageLink {
  /** Answers the next piece of what the page has to say, as soon as there is something. */
  collect(): Promise<string>;
  /** Answers bytes that a call sends along, unless it has been answered. */
  read(id: number, place: number): Blob | null;
  /** Takes a piece of a letter or, as base64, of the bytes that belong to it. The end of the line comes last. */
  receive(letter: number, piece: string, place?: number): void;
}
