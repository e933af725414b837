import { errorText } from '#shared/api/refusal';
import { type Change, changeHandler } from '#shared/ui/page-module/changes';
import type { ApiResult } from '#shared/ui/page-module/host-api';
import type { ShopVisit, Visit } from './hub';

/** What is said of a refusal, with its status where the service itself says nothing. */
export function hubApiErrorText({ status, data }: ApiResult, fallback: string): string {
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
