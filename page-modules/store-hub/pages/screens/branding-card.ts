/*
 * Draws the card for the shop's logo and banner and handles their upload. A chosen file travels
 * from the picker through `brandfile` to `upload`, which checks type and size, sends the file and
 * stores the returned URL for the visit. The card prefers that URL over the one in the shop
 * record, so the new picture can appear before the shop has been refreshed. Both pictures share
 * one place for busy state and outcome, so only one upload is meant to run at a time.
 */
import { changeHandler, isBusy, outcome } from '#modules/kit/frame/changes';
import { type ApiResult, broughtBy } from '#modules/kit/frame/host-api';
import { kept } from '#modules/kit/frame/kept';
import type { Entered } from '#modules/kit/frame/page-events';
import { shopPath } from '#modules/kit/frame/shop-path';
import { pictureButton } from '#modules/kit/pieces/picture-button';
import { safeImageUrl } from '#modules/store-hub/kit/asset-urls';
import { icon } from '#modules/store-hub/kit/icons';
import { card } from '#modules/store-hub/kit/pieces';
import { can } from '#modules/store-hub/kit/rights';
import { type StoreVisit, storeEvents } from '#modules/store-hub/store-page';
import { html, type Markup } from '#shared/lib/markup';
import { PICTURE_TYPES } from '#shared/lib/pictures';
import { filledText, record } from '#shared/lib/reading';
import { isOneOf } from '#shared/lib/records';
import { showAnew } from './screen-list';

/**
 * This is 5,242,880 bytes. A file of exactly that size is accepted, since the check below only
 * refuses larger ones.
 */
const MAX_BYTES = 5 * 1024 * 1024;
const PLACE = 'branding';

const PICTURES = {
  logo: { label: 'Logo', use: 'Shown next to your shop name on every screen.' },
  banner: { label: 'Banner', use: 'A wide image behind the header of every screen.' },
} as const;
type Picture = keyof typeof PICTURES;

const Uploaded = record({ url: filledText });

/**
 * `picture` records which of the two is being uploaded, because the shared busy state cannot tell
 * them apart.
 */
const sent = kept((_: StoreVisit) => ({
  picture: null as Picture | null,
  /** URLs of pictures uploaded during this visit. */
  urls: {} as Partial<Record<Picture, string>>,
}));

async function send(visit: StoreVisit, picture: Picture, file: File): Promise<ApiResult> {
  const answer = await visit.upload(`${shopPath(visit.shopId, 'upload')}?kind=${picture}`, file);
  // An answer without a URL counts as a failure.
  return { ...answer, ok: broughtBy(answer, Uploaded) !== null };
}

const upload = changeHandler<{ picture: Picture; file: File }, StoreVisit>({
  place: PLACE,
  send({ picture, file }, visit) {
    // Returning a text ends the attempt before anything is sent. Both checks come before `picture`
    // is set, so a refused file leaves the record of the last upload alone.
    if (!isOneOf(PICTURE_TYPES, file.type)) return 'Only PNG, JPG, WebP or GIF images can be uploaded.';
    if (file.size > MAX_BYTES) return 'That image is over 5 MB.';
    sent(visit).picture = picture;
    return send(visit, picture, file);
  },
  failure: ({ status }) =>
    status === 403
      ? 'You do not have permission to change the shop images.'
      : 'That upload did not work. Try a different image.',
  done(answer, visit, { picture }) {
    // Kept under the picture's own key, so a new logo leaves an earlier banner upload in place.
    sent(visit).urls[picture] = broughtBy(answer, Uploaded)?.url;
    showAnew(visit);
    return `${PICTURES[picture].label} updated.`;
  },
  reloads: (visit) => visit.refreshShop(),
});

export const brandingEvents = storeEvents()({
  changes: {
    // If no file was chosen, `file` is undefined and nothing is uploaded.
    brandfile: ({ v: picture, files: [file] }: Entered & { v: Picture }, visit) =>
      file && upload({ picture, file }, visit),
  },
});

/** The shop's logo and banner, which all of its TVs show. */
export function brandingCard(visit: StoreVisit): Markup {
  const { logoUrl, bannerUrl } = visit.shop;
  // The defaults apply only where `urls` has no entry. After a logo upload, `logo` is the new URL
  // while `banner` still comes from the shop record.
  const { logo = logoUrl, banner = bannerUrl } = sent(visit).urls;
  return card(
    html`
      <div class="qlmr-sh-brands">
        ${drawPicture(visit, 'logo', logo)}
        ${drawPicture(visit, 'banner', banner)}
      </div>
      ${outcome(visit, PLACE)}`,
    { title: 'Branding', sub: 'PNG, JPG, WebP or GIF up to 5 MB.', key: 'brand' },
  );
}

/**
 * Viewers without the media right still see the picture and its purpose, but get a note instead of
 * the upload button.
 */
function drawPicture(visit: StoreVisit, picture: Picture, url: string | null): Markup {
  const { label, use } = PICTURES[picture];
  const address = safeImageUrl(url);
  return html`
    <section class="qlmr-sh-brand">
      <div class="qlmr-sh-brand__picture qlmr-sh-brand__picture--${picture}">
        ${
          address
            ? html`<img src="${address}" alt="${label}" data-key="${address}" data-may-fail data-fb-hide>`
            : html`<span class="qlmr-sh-mut">None yet</span>`
        }
      </div>
      <div class="qlmr-sh-brand__text">
        <h3>${label}</h3>
        <p class="qlmr-sh-mut">${use}</p>
        ${can(visit.viewerCan, 'shop.media') ? drawPicker(visit, picture, url) : html`<p class="qlmr-sh-mut">You need the media permission to change this.</p>`}
      </div>
    </section>`;
}

function drawPicker(visit: StoreVisit, picture: Picture, url: string | null): Markup {
  // True for either picture, so both buttons are disabled during an upload. Only the one that
  // matches `sent(visit).picture` changes its label: while a banner is sent, the logo button keeps
  // saying 'Replace Logo' or 'Upload Logo'.
  const isUploading = isBusy(visit, PLACE);
  const label = `${url ? 'Replace' : 'Upload'} ${PICTURES[picture].label}`;
  const shown = isUploading && sent(visit).picture === picture ? 'Uploading…' : label;
  return pictureButton(html`${icon('upload')}<span>${shown}</span>`, {
    accent: 'cyan',
    size: 'sm',
    disabled: isUploading,
    on: brandingEvents.change('brandfile', { v: picture }),
    opener: { 'data-action': 'brand-pick', 'data-v': picture },
  });
}
