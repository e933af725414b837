import { broughtBy } from '#modules/kit/frame/host-api';
import { kept } from '#modules/kit/frame/kept';
import { type Entered, pageEvents } from '#modules/kit/frame/page-events';
import { pictureButton } from '#modules/kit/pieces/picture-button';
import { decision } from '#modules/organizer-hub/admin/decision';
import { denySection } from '#modules/organizer-hub/admin/loading';
import { adminField } from '#modules/organizer-hub/admin/pieces';
import type { Visit } from '#modules/organizer-hub/hub';
import { PostImageAnswer } from '#shared/api/platform-posts';
import { html, type Markup } from '#shared/lib/markup';
import './posts.css';

const ADDRESS_MAX = 500;

/** The picture of the post that is being written. */
const picture = kept((_: Visit) => ({
  address: '',
  /** Which editor it stands in, counted: another one has another picture. */
  editor: 0,
  isUploading: false,
  /** What the post keeps of an uploaded file. */
  addressOf: (url: string) => url,
}));

/** A post that is saved meanwhile would go without its picture. */
export const isUploading = (visit: Visit) => picture(visit).isUploading;

/** Tells the form of an editor from the one before, whose words must not stay in it. */
export const editorKey = (visit: Visit) => `editor ${picture(visit).editor}`;

/** For another post. */
export function showPicture(visit: Visit, address: string, addressOf = (url: string) => url): void {
  const editor = picture(visit).editor + 1;
  Object.assign(picture(visit), { address, addressOf, editor, isUploading: false });
}

const isLeft = (visit: Visit, editor: number) => picture(visit).editor !== editor;

const upload = decision<{ path: string; file: File; editor: number }>({
  place: ({ editor }) => `picture ${editor}`,
  send: ({ path, file }, { host }) => host.upload(path, file),
  brings: PostImageAnswer,
  failure: 'Could not upload the image',
  refused: (answer, visit, { editor }) => isLeft(visit, editor) || denySection(visit, answer),
  done(answer, visit, { editor }) {
    const url = broughtBy(answer, PostImageAnswer)?.url;
    if (!url || isLeft(visit, editor)) return null;
    picture(visit).address = picture(visit).addressOf(url);
    return 'Image uploaded. Save the post to keep it.';
  },
});

export const pictureEvents = pageEvents<Visit>()({
  inputs: {
    'ad-image'({ value }, visit) {
      picture(visit).address = value;
    },
  },
});

/** The handler that sends a chosen file there. */
export function uploadsTo(path: string) {
  return async ({ files: [file] }: Entered, visit: Visit) => {
    if (!file || isUploading(visit)) return;
    const { editor } = picture(visit);
    picture(visit).isUploading = true;
    await upload({ path, file, editor }, visit);
    if (!isLeft(visit, editor)) picture(visit).isUploading = false;
  };
}

interface PictureField {
  /** Of the address. */
  name: string;
  label: string;
  /** Leads to the handler that `uploadsTo` made. */
  on: Markup;
}

export function pictureField(visit: Visit, { name, label, on }: PictureField): Markup {
  const { address } = picture(visit);
  const shown = visit.host.picture(address);
  return html`
    ${adminField({
      name,
      label,
      value: address,
      on: pictureEvents.input('ad-image'),
      control: { maxlength: ADDRESS_MAX },
    })}
    ${shown && html`<img class="qlmr-oh-postpicture" src="${shown}" alt="">`}
    ${
      visit.host.canUpload &&
      html`
        <div>
          ${pictureButton(isUploading(visit) ? 'Uploading...' : 'Upload Image', {
            size: 'sm',
            disabled: isUploading(visit),
            on,
          })}
        </div>`
    }`;
}
