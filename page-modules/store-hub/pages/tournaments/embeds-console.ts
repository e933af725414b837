import { library } from '#modules/kit/frame/libraries';
import type { StoreVisit } from '#modules/store-hub/store-page';

/** Whether the tournament console is embedded in the hub. Other hosts have a separate page for it. */
export function embedsConsole({ consoleOptions, surface }: StoreVisit): boolean {
  const { mount } = library('tournamentConsole');
  return consoleOptions !== undefined && surface !== 'mobile' && typeof mount === 'function';
}
