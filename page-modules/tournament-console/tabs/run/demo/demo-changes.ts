import { type Change, isBusy } from '#modules/kit/frame/changes';
import type { ApiResult } from '#modules/kit/frame/host-api';
import { change } from '#modules/tournament-console/desk/change';
import type { Desk } from '#modules/tournament-console/desk/desk';
import { isPairing } from '#modules/tournament-console/tabs/run/next-round';
import { refusalName } from '#shared/api/refusal';
import { ownValue } from '#shared/lib/records';

/** The place of all changes to the demo (see `Change.place`). */
export const DEMO = 'demo';

/** Pairing counts, too: rounds are paired and played one after the other. */
export function isDemoAtWork(desk: Desk): boolean {
  return isBusy(desk, DEMO) || isPairing(desk);
}

const STATUS_TEXTS: Readonly<Record<number, string>> = {
  403: "Only the demo's creator can run it.",
  429: 'Too many requests — wait a moment.',
};

const ERROR_TEXTS: Readonly<Record<string, string>> = {
  screen_not_found: 'One of those screens is no longer available. Refresh and try again.',
  tournament_ended: 'This demo has ended.',
  host_shop_required: "The demo's shop is no longer approved.",
};

export function demoFailure({ status, data }: ApiResult): string {
  return (
    STATUS_TEXTS[status] ??
    ownValue(ERROR_TEXTS, refusalName(data)) ??
    'Something went wrong. Please try again.'
  );
}

/** A handler that changes the demo. Only one of them runs at a time. */
export function demoChange<Data extends object = object>(
  given: Omit<Change<Data, Desk>, 'place' | 'failure'> & Partial<Pick<Change<Data, Desk>, 'failure'>>,
) {
  return change<Data>({ place: DEMO, failure: demoFailure, ...given });
}
