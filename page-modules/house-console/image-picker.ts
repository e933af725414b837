import { broughtBy } from '#modules/kit/frame/host-api';
import type { Entered } from '#modules/kit/frame/page-events';
import { HouseImageAnswer } from '#shared/api/houses';
import { type HouseDesk, houseChange, housePath } from './house-desk';

interface Upload<Data> {
  /** What the picture is for, as the service is told. */
  query(data: Data): Record<string, string>;
  failure: string;
  done: string;
  /** Told where the new picture lies. */
  show(desk: HouseDesk, url: string, data: Data): void;
}

/** The handler of a field in which a picture of the house, or of its events, is chosen. */
export function pictureUpload<Data extends object>({ query, failure, done, show }: Upload<Data>) {
  const upload = houseChange<Data & { file: File }>({
    async send(data, desk) {
      const path = `${housePath(desk, 'upload')}?${new URLSearchParams(query(data))}`;
      const answer = await desk.host.upload(path, data.file);
      const stored = broughtBy(answer, HouseImageAnswer);
      if (stored) show(desk, stored.url, data);
      // Without an address there is no picture.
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
