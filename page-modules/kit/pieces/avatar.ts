import { attributes, html, type Markup } from '#shared/lib/markup';
import './avatar.css';

export interface AvatarOptions {
  name: string;
  /** URL of the picture. Without one, or if it fails to load, the initial shows. */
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
