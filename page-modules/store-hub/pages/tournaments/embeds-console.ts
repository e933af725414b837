import { library } from '#modules/kit/frame/libraries';
import type { StoreVisit } from '#modules/store-hub/store-page';

/** Whether tournaments are run within the hub. Other hosts have a page of their own for it. */
export function embedsConsole({ consoleOptions, surface }: StoreVisit): boolean {
  const { mount } = library('tournamentConsole');
  return consoleOptions !== undefined && surface !== 'mobile' && typeof mount === 'function';
}
