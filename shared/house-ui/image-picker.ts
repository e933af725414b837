/*
 * Uploads a chosen picture for a House or one of its events. The button from `draw` carries the
 * picture's kind and event, the change handler adds the file, and `upload` sends it and passes the
 * stored address to `show`. Nothing is reloaded afterwards, so `show` is where a caller brings its
 * own state up to date.
 */
import { HouseImageAnswer } from '#shared/api/houses';
import { hubApiErrorText } from '#shared/hub-ui/change';
import { html, type Markup } from '#shared/lib/markup';
import { pictureButton } from '#shared/ui/kit/picture-button';
import { broughtBy } from '#shared/ui/page-module/host-api';
import { type Entered, pageEvents } from '#shared/ui/page-module/page-events';
import { type HouseDesk, houseChange, housePath, isChanging } from './house-desk';

interface Picture {
  kind: 'image' | 'banner' | 'event';
  /** Of the event, or "". */
  event: string;
}

/** Pictures that are handed in for a house or its events. `show` is told where a new one lies. */
export function imagePicker(show: (desk: HouseDesk, picture: Picture, url: string) => void) {
  const upload = houseChange<Picture & { file: File }>({
    async send({ file, ...picture }, desk) {
      const { kind, event } = picture;
      // The event is named only if there is one: event "7" gives `kind=event&eventId=7`, while a
      // banner with "" gives just `kind=banner`.
      const query = new URLSearchParams({ kind, ...(event && { eventId: event }) });
      const answer = await desk.host.upload(`${housePath(desk, 'upload')}?${query}`, file);
      const stored = broughtBy(answer, HouseImageAnswer);
      if (stored) show(desk, picture, stored.url);
      // Without an address there is no picture.
      return { ...answer, ok: stored !== null };
    },
    failure: (answer, { kind }) =>
      hubApiErrorText(answer, `Could not upload the ${kind === 'event' ? 'event image' : 'image'}`),
    reloads: false,
    done: (_, __, { kind }) => (kind === 'event' ? 'Event image updated.' : 'Image uploaded.'),
  });

  const on = pageEvents<HouseDesk>()({
    changes: {
      // Just the first file counts, and without one no upload starts.
      picture: ({ kind, event, files: [file] }: Entered & Picture, desk) =>
        file && upload({ kind, event, file }, desk),
    },
  });

  return {
    on,
    // Gives false, and so no button, where the host can't upload.
    draw(desk: HouseDesk, picture: Picture, label: string): Markup | false {
      const options = { size: 'sm', disabled: isChanging(desk), on: on.change('picture', picture) } as const;
      return desk.host.canUpload && html`<span>${pictureButton(label, options)}</span>`;
    },
  };
}
