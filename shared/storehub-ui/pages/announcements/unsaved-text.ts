import type { HubVisit } from '#shared/storehub-ui/hub-page';
import { LOSES_TEXT } from '#shared/ui/page-module/ask-before-leaving';
import { confirmed } from '#shared/ui/page-module/changes';

/** Whether something else may take the place of what is being written. */
export async function mayReplace(visit: HubVisit, isUnsaved: boolean): Promise<boolean> {
  return !isUnsaved || confirmed(visit, { message: LOSES_TEXT, yes: 'Leave', danger: true });
}
