import { attributes, html, type Markup } from '#shared/lib/markup';
import './avatar.css';

export interface AvatarOptions {
  name: string;
  /** The address of the picture. The initial shows for players without one, and where it can't be loaded. */
  url?: string | null;
  size?: 'lg' | 'xl';
}

export function avatar({ name, url, size }: AvatarOptions): Markup {
  const [initial = '?'] = name.trim();
  return html`
    <span class="qlmr-avatar${size && ` ${size}`}"${attributes({ title: name, 'data-initial': initial.toUpperCase() })}>
      ${url && html`<img src="${url}" alt="${name}" data-may-fail>`}
    </span>`;
}
