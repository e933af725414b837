import { HouseImageAnswer } from '#shared/api/houses';
import { hubApiErrorText } from '#shared/hub-ui/change';
import { attributes, html, type Markup } from '#shared/lib/markup';
import { button } from '#shared/ui/kit/button';
import { broughtBy } from '#shared/ui/page-module/host-api';
import { type Entered, pageEvents } from '#shared/ui/page-module/page-events';
import { type HouseDesk, houseChange, housePath, isChanging } from './house-desk';

type PictureKind = 'image' | 'banner' | 'event';

interface Picture {
  kind: PictureKind;
  /** Of the event, or "". */
  event: string;
}

const TYPES = 'image/png,image/jpeg,image/webp,image/gif';

const upload = houseChange<Picture & { file: File }>({
  async send({ kind, event, file }, desk) {
    const query = new URLSearchParams({ kind, ...(event && { eventId: event }) });
    const answer = await desk.host.upload(`${housePath(desk, 'upload')}?${query}`, file);
    // Without an address there is no picture.
    return { ...answer, ok: broughtBy(answer, HouseImageAnswer) !== null };
  },
  failure: (answer, { kind }) =>
    hubApiErrorText(answer, `Could not upload the ${kind === 'event' ? 'event image' : 'image'}`),
  done: (_, __, { kind }) => (kind === 'event' ? 'Event image updated.' : 'Image uploaded.'),
});

const fieldOf = ({ kind, event }: Picture) => `qlmr-oh-housepicture-${kind}${event}`;

const on = pageEvents<HouseDesk>()({
  actions: {
    'choose-picture': (picture: Picture, { frame }) =>
      frame.root.querySelector<HTMLElement>(`#${CSS.escape(fieldOf(picture))}`)?.click(),
  },
  changes: {
    picture({ kind, event, files: [file] }: Entered & Picture, desk, control) {
      // Otherwise the same file couldn't be chosen again.
      if (control instanceof HTMLInputElement) control.value = '';
      return file && upload({ kind, event, file }, desk);
    },
  },
});

export const pictureEvents = on;

/** The browser's own buttons for files look like no others, so that one of the kit's stands in for them. */
export function imagePicker(desk: HouseDesk, picture: Picture, label: string): Markup | false {
  const file = { id: fieldOf(picture), accept: TYPES, 'aria-label': label };
  return (
    desk.host.canUpload &&
    html`
      <span>
        <input type="file" hidden${attributes(file)}${on.change('picture', picture)}>
        ${button(label, { size: 'sm', disabled: isChanging(desk), on: on.action('choose-picture', picture) })}
      </span>`
  );
}
