import { library } from '#modules/kit/frame/libraries';
import { link } from '#modules/store-hub/kit/links';
import { type BtnOptions, btn } from '#modules/store-hub/kit/pieces';
import type { StoreVisit } from '#modules/store-hub/store-page';
import type { Markup } from '#shared/lib/markup';

/** Opens the event editor in the hub or, if that has none, on a page of the host. */
export function editorButton(
  visit: StoreVisit,
  id: string | undefined,
  label: string,
  look: BtnOptions,
): Markup | false {
  if (library('organizerHub').mountSection) return btn(label, look);
  const href = editorLink(visit, id);
  return href !== '' && btn(label, { ...look, on: undefined, href });
}

export function editorLink({ links, shopId }: StoreVisit, id?: string): string {
  return link(links, 'eventEdit', shopId, id);
}
