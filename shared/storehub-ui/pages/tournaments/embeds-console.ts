import type { HubVisit } from '#shared/storehub-ui/hub-page';

/** Whether tournaments are run within the hub. Other hosts have a page of their own for it. */
export function embedsConsole({ consoleOptions, surface }: HubVisit): boolean {
  return consoleOptions !== undefined && surface !== 'mobile';
}
