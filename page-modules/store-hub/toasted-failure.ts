import type { ApiResult } from '#modules/kit/frame/host-api';
import { errorText } from '#shared/api/refusal';
import type { StoreVisit } from './store-page';

/** Shows errors of a change as a toast, for controls without a place for messages. */
export function toasted(textOf: (answer: ApiResult) => string) {
  return {
    failure: textOf,
    refused(answer: ApiResult, visit: StoreVisit): true {
      visit.toast('error', textOf(answer));
      return true;
    },
  };
}

/** Like `toasted`, with the text for the status code or else the message of the service. */
export function toastedFailure(fallback: string, texts: Readonly<Record<number, string>> = {}) {
  return toasted(({ status, data }) => texts[status] ?? errorText(data, fallback));
}
