import { recordOf } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';

/** Every function of a widget takes them last, and finds only what was drawn with the same prefix. */
export interface WidgetOptions {
  /** Begins the names of its attributes and classes: "shf" unless told otherwise. */
  prefix?: string;
}

export function prefixOf(options: WidgetOptions | null | undefined): string {
  const prefix = textOf(recordOf(options).prefix);
  return /^[a-z][a-z0-9]{0,15}$/.test(prefix) ? prefix : 'shf';
}
