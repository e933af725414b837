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

/** The picture of the post that is being edited. */
const picture = kept((_: Visit) => ({
  address: '',
  /** Increased for each post that is opened, to recognise uploads for an earlier one. */
  editor: 0,
  isUploading: false,
  /** Converts the URL of an upload to the value that the post stores. */
  addressOf: (url: string) => url,
}));

/** The post can't be saved during an upload, or it would lack its picture. */
export const isUploading = (visit: Visit) => picture(visit).isUploading;

/** A key that changes with each post, so that a redraw doesn't keep the typed text of the previous one. */
export const editorKey = (visit: Visit) => `editor ${picture(visit).editor}`;

/** Call when another post is opened. */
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

/** Creates the `change` handler of a file input that uploads to `path`. */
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
  /** Name of the text field for the URL. */
  name: string;
  label: string;
  /** Connects the file input to a handler made by `uploadsTo`. */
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
