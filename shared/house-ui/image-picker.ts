import { HouseImageAnswer } from '#shared/api/houses';
import { hubApiErrorText } from '#shared/hub-ui/change';
import { html, type Markup } from '#shared/lib/markup';
import { pictureButton } from '#shared/ui/kit/picture-button';
import { broughtBy } from '#shared/ui/page-module/host-api';
import { type Entered, pageEvents } from '#shared/ui/page-module/page-events';
import { type HouseDesk, houseChange, housePath, isChanging } from './house-desk';

type PictureKind = 'image' | 'banner' | 'event';

interface Picture {
  kind: PictureKind;
  /** Of the event, or "". */
  event: string;
}

const upload = houseChange<Picture & { file: File }>({
  async send({ kind, event, file }, desk) {
    const query = new URLSearchParams({ kind, ...(event && { eventId: event }) });
    const answer = await desk.host.upload(`${housePath(desk, 'upload')}?${query}`, file);
    // Without an address there is no picture.
    return { ...answer, ok: broughtBy(answer, HouseImageAnswer) !== null };
  },
  failure: (answer, { kind }) =>
    hubApiErrorText(answer, `Could not upload the ${kind === 'event' ? 'event image' : 'image'}`),
  done(answer, desk, { kind }) {
    if (kind === 'event') return 'Event image updated.';
    const url = broughtBy(answer, HouseImageAnswer)?.url ?? null;
    desk.house = { ...desk.house, [kind === 'image' ? 'imageUrl' : 'bannerUrl']: url };
    return 'Image uploaded.';
  },
});

const on = pageEvents<HouseDesk>()({
  changes: {
    picture: ({ kind, event, files: [file] }: Entered & Picture, desk) =>
      file && upload({ kind, event, file }, desk),
  },
});

export const pictureEvents = on;

export function imagePicker(desk: HouseDesk, picture: Picture, label: string): Markup | false {
  return (
    desk.host.canUpload &&
    html`
      <span>
        ${pictureButton(label, { size: 'sm', disabled: isChanging(desk), on: on.change('picture', picture) })}
      </span>`
  );
}
