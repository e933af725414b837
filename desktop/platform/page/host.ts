/** What the window layer hands to the page script by wrapping it into a function with this parameter. */
interface PageHost {
  send(text: string): void;
  /** The schemes that the main process answers, as in "pack-asset:". */
  schemes: readonly string[];
}

declare const pageHost: PageHost;

export const host = pageHost;
