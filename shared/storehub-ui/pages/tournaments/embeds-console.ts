import type { HubVisit } from '#shared/storehub-ui/hub-page';
import { library } from '#shared/ui/page-module/libraries';

/** Whether tournaments are run within the hub. Other hosts have a page of their own for it. */
export function embedsConsole({ consoleOptions, surface }: HubVisit): boolean {
  const { mount } = library('tournamentConsole');
  return consoleOptions !== undefined && surface !== 'mobile' && typeof mount === 'function';
}
