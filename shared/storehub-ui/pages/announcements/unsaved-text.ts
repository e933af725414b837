import type { HubVisit } from '#shared/storehub-ui/hub-page';
import { confirmed } from '#shared/ui/page-module/changes';

export const LOSES_TEXT = 'Leave without saving? What you typed will be lost.';

/** Whether something else may take the place of what is being written. */
export async function mayReplace(visit: HubVisit, isUnsaved: boolean): Promise<boolean> {
  return !isUnsaved || confirmed(visit, { message: LOSES_TEXT, yes: 'Leave', danger: true });
}
