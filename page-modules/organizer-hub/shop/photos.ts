/*
 * Draws a shop's logo, banner and gallery and handles uploading and removing their pictures. A
 * chosen file goes through the cropper if its kind has a cut and the library is there, and then to
 * the host. The answer to an upload or a removal is written into both the profile's record and the
 * visit's shop. This happens apart from saving the profile form, so a draft of its texts isn't
 * touched here.
 */
import { type ApiResult, broughtBy } from '#modules/kit/frame/host-api';
import { library } from '#modules/kit/frame/libraries';
import { type Entered, pageEvents } from '#modules/kit/frame/page-events';
import { shopPath } from '#modules/kit/frame/shop-path';
import { panel } from '#modules/kit/pieces/panel';
import { pictureButton } from '#modules/kit/pieces/picture-button';
import { change } from '#modules/organizer-hub/change';
import type { ShopVisit } from '#modules/organizer-hub/hub';
import { hubIcon } from '#modules/organizer-hub/hub-pieces';
import { ShopImageAnswer, type ShopRecord } from '#shared/api/shops';
import { html, type Markup } from '#shared/lib/markup';
import { PROFILE, profile } from './profile';

type PhotoKind = 'logo' | 'banner' | 'gallery';

/**
 * Shown in the gallery's heading and used to leave out its picker: with 5 photos drawn, "Add
 * photo" is gone.
 */
const GALLERY_MAX = 5;

/** How pictures are cropped before the upload. Gallery pictures aren't. */
const CUTS = {
  logo: { aspect: 1, outW: 512, outH: 512, baseName: 'logo', title: 'Crop your logo' },
  banner: { aspect: 3, outW: 1500, outH: 500, baseName: 'banner', title: 'Crop your banner' },
  gallery: null,
};

/** Several uploads may run at the same time. */
const photoChange = {
  place: 'photos',
  overlaps: true,
  saidIn: PROFILE,
  failure: 'Could not update photos',
  reloads: false,
} as const;

/** Updates only the pictures. Texts that others have changed are merged when the form is saved. */
function showPhotos(answer: ApiResult, visit: ShopVisit): void {
  // The profile's record is replaced by a new object, while the visit's shop is changed in place,
  // so other holders of that object see the new pictures too. If the answer brings no shop, `told`
  // is undefined and both steps change nothing.
  const own = profile(visit);
  const told = broughtBy(answer, ShopImageAnswer)?.shop;
  if (own.shop) own.shop = { ...own.shop, ...told };
  Object.assign(visit.shop, told);
}

const upload = change<{ kind: PhotoKind; file: File }>({
  ...photoChange,
  // The kind travels in the query and the file is passed separately, so one path serves all three
  // kinds.
  send: ({ kind, file }, visit) =>
    visit.host.upload(`${shopPath(visit.shop.id, 'upload')}?kind=${kind}`, file),
  done(answer, visit) {
    showPhotos(answer, visit);
    return 'Photo uploaded.';
  },
});

const on = pageEvents<ShopVisit>()({
  actions: {
    'gallery-delete': change<{ url: string }>({
      ...photoChange,
      ask: () => ({
        message: 'Remove this photo from the gallery?',
        yes: 'Remove',
        danger: true,
      }),
      // The photo is identified by its own address, which must be encoded to stay a single
      // parameter: "a?b=1&c" becomes "a%3Fb%3D1%26c". Without that, the part after "&" would be
      // read as another parameter.
      send: ({ url }, visit) =>
        visit.host.api('DELETE', `${shopPath(visit.shop.id, 'gallery')}?url=${encodeURIComponent(url)}`),
      done(answer, visit) {
        showPhotos(answer, visit);
        return 'Photo removed.';
      },
    }),
  },
  changes: {
    upload({ kind, files: [file] }: Entered & { kind: PhotoKind }, visit, control) {
      // The list of files can be empty, for example after the user has cleared the choice.
      if (!file) return;
      const cut = CUTS[kind];
      // Only the gallery has no cut, so its files are sent as they were chosen.
      if (!cut) return upload({ kind, file }, visit);
      const dialog = library('imageCropper').open?.({
        ...cut,
        file,
        returnFocus: () => control.parentElement?.querySelector('button'),
        // This `file` is the one the cropper hands back and hides the outer one, so the cropped
        // picture is uploaded. Until it is called, nothing is sent.
        onSave: (file) => void upload({ kind, file }, visit),
      });
      // Without the cropper library, or if it opens no dialog, the uncropped file is uploaded
      // instead of being dropped.
      if (!dialog) return upload({ kind, file }, visit);
      visit.frame.listeners.add(dialog.close);
    },
  },
});

export const photoEvents = on;

function picker(visit: ShopVisit, kind: PhotoKind, label: string): Markup | false {
  return (
    visit.host.canUpload && html`<div>${pictureButton(label, { on: on.change('upload', { kind }) })}</div>`
  );
}

export function drawPhotos(visit: ShopVisit, { logoUrl, bannerUrl, gallery }: ShopRecord): Markup {
  const { host } = visit;
  // Pictures for which the host gives no address are left out of both the gallery and its count.
  // The stored `url` is kept beside the address because removing a photo needs it.
  const photos = gallery.map((url) => ({ url, address: host.picture(url) })).filter(({ address }) => address);
  // The address is also the image's key, so a new picture counts as a new element. The store icon
  // is drawn in either case, with or without a picture.
  const single = (kind: 'logo' | 'banner', title: string, url: string | null) => {
    const address = host.picture(url);
    return html`
      <section class="qlmr-oh-photo">
        <h3>${title}</h3>
        <div class="qlmr-oh-photo__picture qlmr-oh-photo__picture--${kind}">
          ${hubIcon('store')}
          ${address && html`<img src="${address}" alt="" data-key="${address}" data-may-fail>`}
        </div>
        <p class="qlmr-oh-note">Shown like this on your shop page.</p>
        ${picker(visit, kind, `Upload ${title.toLowerCase()}`)}
      </section>`;
  };
  return panel(
    { title: 'Photos', helper: 'Photos save as soon as you upload them.', key: 'photos' },
    html`
        <div class="qlmr-oh-photos">
          ${single('logo', 'Logo', logoUrl)}
          ${single('banner', 'Banner', bannerUrl)}
          <section class="qlmr-oh-photo qlmr-oh-photo--gallery">
            <h3>Gallery (${photos.length}/${GALLERY_MAX})</h3>
            <div class="qlmr-oh-gallery">
              ${photos.map(
                ({ url, address }) => html`
                  <div class="qlmr-oh-gallery__photo" data-key="${url}">
                    <img src="${address}" alt="" loading="lazy">
                    ${host.canUpload && html`<button type="button" aria-label="Remove photo"${on.action('gallery-delete', { url })}>×</button>`}
                  </div>`,
              )}
            </div>
            ${photos.length < GALLERY_MAX && picker(visit, 'gallery', 'Add photo')}
          </section>
        </div>`,
  );
}
