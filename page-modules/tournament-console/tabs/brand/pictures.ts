/*
 * Uploads and removes the banner, icon and sponsor pictures. A click on an upload button opens the
 * hidden file input of the same kind, found by its id; choosing a file there fires the change
 * event that starts the upload. The inputs from `fileFields` must therefore be on the page, or the
 * button does nothing.
 */
import { isBusy } from '#modules/kit/frame/changes';
import { type Entered, pageEvents } from '#modules/kit/frame/page-events';
import { button } from '#modules/kit/pieces/button';
import { consoleMediaUrl, tournamentPath } from '#modules/tournament-console/console-links';
import { change } from '#modules/tournament-console/desk/change';
import type { Desk } from '#modules/tournament-console/desk/desk';
import { html, type Markup } from '#shared/lib/markup';
import { PICTURE_TYPES } from '#shared/lib/pictures';
import { BRAND } from './brand-settings';

/**
 * These names are also used in the request paths and element ids, so renaming one changes the
 * address called.
 */
const KINDS = ['banner', 'icon', 'sponsor'] as const;
type Kind = (typeof KINDS)[number];

/**
 * One place per kind, such as `upload banner`, so a running banner upload disables only the
 * banner's button.
 */
const placeOfUpload = ({ kind }: { kind: Kind }) => `upload ${kind}`;

const upload = change<{ kind: Kind; file: File }>({
  place: placeOfUpload,
  saidIn: BRAND,
  send: ({ kind, file }, { console, tournament }) =>
    console.host.upload?.(`${tournamentPath(tournament.id)}/branding/${kind}`, file) ?? '',
  failure: 'Could not upload that image.',
});

const on = pageEvents<Desk>()({
  actions: {
    'brand-file-trigger'({ kind }: { kind: Kind }, { frame }) {
      // `idOf` is declared further down, which works because this runs on a click, after the
      // module has loaded.
      frame.root.querySelector<HTMLElement>(`#${idOf(kind)}`)?.click();
    },
    'brand-remove': change<{ kind: Kind; url: string }>({
      // The URL is part of the place, which keeps the removal of one sponsor picture apart from
      // that of another.
      place: ({ kind, url }) => `remove ${kind} ${url}`,
      saidIn: BRAND,
      send({ kind, url }, desk) {
        // There can be several sponsor pictures, so the URL says which one to remove.
        const which = kind === 'sponsor' ? `?url=${encodeURIComponent(url)}` : '';
        return desk.api('DELETE', `/branding/${kind}${which}`);
      },
      failure: 'Could not remove that image.',
    }),
  },
  changes: {
    'brand-file-change': ({ kind, files: [file] }: Entered & { kind: Kind }, desk) =>
      file && desk.console.host.upload && upload({ kind, file }, desk),
  },
});

export const pictureEvents = on;

const idOf = (kind: Kind) => `tn-brand-file-${kind}`;

/** Hidden file inputs, opened by the upload buttons: their native look can't be styled. */
export function fileFields(): Markup {
  return html`${KINDS.map(
    (kind) =>
      html`<input type="file" hidden id="${idOf(kind)}" accept="${PICTURE_TYPES.join()}" data-action="brand-file-change"${on.change('brand-file-change', { kind })}>`,
  )}`;
}

export function uploadButton(desk: Desk, kind: Kind, label: string): Markup {
  const isUploading = isBusy(desk, placeOfUpload({ kind }));
  return button(isUploading ? 'Uploading…' : label, {
    size: 'sm',
    disabled: isUploading,
    on: on.action('brand-file-trigger', { kind }),
  });
}

/** A picture with buttons to change and remove it. */
export function pictureTile(desk: Desk, kind: Kind, label: string, url: string | null): Markup {
  // Sponsor tiles get no Change button, and Remove needs a URL. The key includes the URL too,
  // since several sponsor tiles share one kind.
  const address = consoleMediaUrl(desk.console.host, url);
  return html`
    <div class="qlmr-tn-asset" data-key="${kind} ${url}">
      <strong>${label}</strong>
      <div class="qlmr-tn-asset__picture">${address && html`<img src="${address}" alt="" data-may-fail>`}</div>
      <div class="qlmr-tn-tools">
        ${kind !== 'sponsor' && uploadButton(desk, kind, 'Change')}
        ${url && button('Remove', { size: 'sm', look: 'ghost', on: on.action('brand-remove', { kind, url }) })}
      </div>
    </div>`;
}
