import { errorText } from '#shared/api/refusal';
import { isRecord } from '#shared/lib/records';
import { type Change, changeHandler } from '#shared/ui/page-module/changes';
import type { ApiResult } from '#shared/ui/page-module/host-api';
import type { ShopVisit, Visit } from './hub';

/** What is said of a refusal, with its status where the service itself says nothing. */
export function hubApiErrorText({ status, data }: ApiResult, fallback: string): string {
  if (status === 409 && isRecord(data) && data.error === 'shop_billing_blocked') {
    return "This shop can't host new events right now (unpaid usage invoice).";
  }
  return errorText(data, status ? `${fallback} (${status})` : fallback);
}

/**
 * The handler of something that changes what the service keeps:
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
