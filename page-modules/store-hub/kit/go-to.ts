import type { StoreHubPageId } from '#modules/store-hub/hub-pages';
import { attributes, type Markup } from '#shared/lib/markup';

/** The attributes that have a control open a page of the hub: `btn('Post', { on: goTo('posts') })`. */
export function goTo(page: StoreHubPageId): Markup {
  return attributes({ 'data-sh-nav': page });
}
