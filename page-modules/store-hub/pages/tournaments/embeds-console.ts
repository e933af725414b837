import { library } from '#modules/kit/frame/libraries';
import type { HubVisit } from '#modules/store-hub/hub-page';

/** Whether tournaments are run within the hub. Other hosts have a page of their own for it. */
export function embedsConsole({ consoleOptions, surface }: HubVisit): boolean {
  const { mount } = library('tournamentConsole');
  return consoleOptions !== undefined && surface !== 'mobile' && typeof mount === 'function';
}
