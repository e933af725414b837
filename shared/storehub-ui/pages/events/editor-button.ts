import type { Markup } from '#shared/lib/markup';
import type { HubVisit } from '#shared/storehub-ui/hub-page';
import { link } from '#shared/storehub-ui/kit/links';
import { type BtnOptions, btn } from '#shared/storehub-ui/kit/pieces';
import { library } from '#shared/ui/page-module/libraries';

/** Opens an event here or, on surfaces that have no editor for it, where the host has one. */
export function editorButton(
  visit: HubVisit,
  id: string | undefined,
  label: string,
  look: BtnOptions,
): Markup | false {
  if (library('organizerHub').mountSection) return btn(label, look);
  const href = editorLink(visit, id);
  return href !== '' && btn(label, { ...look, on: undefined, href });
}

export function editorLink({ links, shopId }: HubVisit, id?: string): string {
  return link(links, 'eventEdit', shopId, id);
}
