import type { ApiResult } from '#modules/kit/frame/host-api';
import { errorText } from '#shared/api/refusal';
import type { StoreVisit } from './store-page';

/** For changes whose failure is said at the foot of the hub, since what was pressed says nothing by itself. */
export function toasted(textOf: (answer: ApiResult) => string) {
  return {
    failure: textOf,
    refused(answer: ApiResult, visit: StoreVisit): true {
      visit.toast('error', textOf(answer));
      return true;
    },
  };
}

/** The same with what the service says, unless the status has a text here. */
export function toastedFailure(fallback: string, texts: Readonly<Record<number, string>> = {}) {
  return toasted(({ status, data }) => texts[status] ?? errorText(data, fallback));
}
