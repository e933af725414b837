import { attributes, html, type Markup } from '#shared/lib/markup';
import { PICTURE_TYPES } from '#shared/lib/pictures';
import { type ButtonOptions, button, type Content } from './button';

interface PictureButtonOptions extends Omit<ButtonOptions, 'href' | 'submits'> {
  /** Attributes of the button itself. */
  opener?: Readonly<Record<string, string>>;
}

/**
 * A button that lets the user choose a picture. `on` connects the hidden file input to its handler: the browser's own
 * file button can't be styled like the others.
 */
export function pictureButton(label: Content, { on, opener, ...look }: PictureButtonOptions): Markup {
  const field = { accept: PICTURE_TYPES.join(), 'aria-label': typeof label === 'string' && label };
  return html`${button(label, { ...look, on: html` data-chooses${attributes({ ...opener })}` })}<input type="file" hidden${attributes(field)}${on}>`;
}
