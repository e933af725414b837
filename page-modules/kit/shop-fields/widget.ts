import { recordOf } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';

/** The last argument of all functions here. They only find controls that were drawn with the same prefix. */
export interface WidgetOptions {
  /** Prefix of the attributes and classes, by default "shf". */
  prefix?: string;
}

export function prefixOf(options: WidgetOptions | null | undefined): string {
  const prefix = textOf(recordOf(options).prefix);
  return /^[a-z][a-z0-9]{0,15}$/.test(prefix) ? prefix : 'shf';
}
