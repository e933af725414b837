import { broughtBy } from '#modules/kit/frame/host-api';
import type { Entered } from '#modules/kit/frame/page-events';
import { HouseImageAnswer } from '#shared/api/houses';
import { type HouseDesk, houseChange, housePath } from './house-desk';

interface Upload<Data> {
  /** The query parameters that tell the service what the picture is for. */
  query(data: Data): Record<string, string>;
  failure: string;
  done: string;
  /** Called with the URL of the uploaded picture. */
  show(desk: HouseDesk, url: string, data: Data): void;
}

/** The `change` handler of a file input for a picture of the House or of an event. */
export function pictureUpload<Data extends object>({ query, failure, done, show }: Upload<Data>) {
  const upload = houseChange<Data & { file: File }>({
    async send(data, desk) {
      const path = `${housePath(desk, 'upload')}?${new URLSearchParams(query(data))}`;
      const answer = await desk.host.upload(path, data.file);
      const stored = broughtBy(answer, HouseImageAnswer);
      if (stored) show(desk, stored.url, data);
      // An answer without a URL counts as a failure.
      return { ...answer, ok: stored !== null };
    },
    failure,
    reloads: false,
    done: () => done,
  });
  return (data: Entered & Data, desk: HouseDesk) => {
    const [file] = data.files;
    return file && upload({ ...data, file }, desk);
  };
}
