import { type Change, changeHandler } from '#modules/kit/frame/changes';
import type { ApiResult } from '#modules/kit/frame/host-api';
import { saidText } from '#shared/api/refusal';
import { REFUSAL_TEXTS } from '#shared/api/refusal-texts';
import type { ShopVisit, Visit } from './hub';

/** The service's error text, or `fallback` with the status code if there is none. */
export function hubApiErrorText({ status, data }: ApiResult, fallback: string): string {
  const said = saidText(data);
  if (status === 409 && said === 'shop_billing_blocked') return REFUSAL_TEXTS[said];
  return said || (status ? `${fallback} (${status})` : fallback);
}

/**
 * Creates the handler of a change on the service:
 *
 *     actions: { remove: change<{ id: string }>({ place: 'staff', … }) }
 */
export function change<
  Data extends object = object,
  Given extends Pick<Visit, 'frame' | 'refresh'> = ShopVisit,
>(given: Change<Data, Given>) {
  const { failure } = given;
  return changeHandler<Data, Given>({
    ...given,
    failure: typeof failure === 'string' ? (answer) => hubApiErrorText(answer, failure) : failure,
  });
}
