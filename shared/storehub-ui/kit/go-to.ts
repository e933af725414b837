import { attributes, type Markup } from '#shared/lib/markup';
import type { StoreHubParams } from '#shared/links/store-hub-routes';
import type { StoreHubPageId } from '#shared/storehub-ui/hub-pages';

/** The attributes that have a control open a page of the hub: `btn('Post', { on: goTo('posts', { id: 'new' }) })`. */
export function goTo(page: StoreHubPageId, { id, tab }: StoreHubParams = {}): Markup {
  return attributes({ 'data-sh-nav': page, 'data-sh-id': id, 'data-sh-tab': tab });
}
