import { attributes, type Markup } from '#shared/lib/markup';

/** The name of a button that sends its form, by which others press it. */
export function pressed(action: string, data: Readonly<Record<string, string>> = {}): Markup {
  const own = Object.entries(data).map(([key, value]) => [`data-${key}`, value]);
  return attributes({ 'data-action': action, ...Object.fromEntries(own) });
}
