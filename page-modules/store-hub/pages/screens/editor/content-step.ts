/*
 * Draws the editor step for the blocks, playlist, orientation, text size and name of the draft.
 * `contentStep` only reads the draft and ties each control to a handler of `editorEvents`. The
 * handler puts the new value into the draft, and the next drawing shows it. Which blocks are
 * offered depends on the draft's theme and layout, so another design can bring another list.
 */
import { selectField, switchField, textField } from '#modules/kit/pieces/fields';
import { chip } from '#modules/store-hub/kit/pieces';
import { type LayoutBlock, layoutBlocks } from '#modules/store-hub/pages/screens/screen-looks';
import type { StoreVisit } from '#modules/store-hub/store-page';
import {
  SCREEN_BLOCK_ENTRIES_MAX,
  type ScreenBlockKey,
  type ScreenOrientation,
  type ScreenTextSize,
} from '#shared/displays/screen-choices';
import { SCREEN_NAME_MAX } from '#shared/displays/screen-limits';
import { html, type Markup } from '#shared/lib/markup';
import { playlistChoice, type ScreenEditorState } from './editor';
import { editorEvents } from './editor-events';

/**
 * The record type demands a label for each block key: a new key does not compile until it is named
 * here.
 */
const BLOCK_LABELS: Readonly<Record<ScreenBlockKey, string>> = {
  shop_branding: 'Shop branding',
  event_list: 'Events',
  announcement_feed: 'Announcements',
  new_releases: 'New release',
  store_hours: 'Shop hours',
  ad_playlist: 'Ad playlist',
  tournament_status: 'Tournament status',
  pairings: 'Pairings',
  standings: 'Standings',
};

/**
 * The values go into the draft and the published settings as they stand, while the labels are just
 * for display.
 */
const ORIENTATIONS: readonly { value: ScreenOrientation; label: string }[] = [
  { value: 'landscape', label: 'Landscape' },
  { value: 'portrait', label: 'Portrait' },
];

const TEXT_SIZE_LABELS: readonly { value: ScreenTextSize; label: string }[] = [
  { value: 's', label: 'Small' },
  { value: 'm', label: 'Medium' },
  { value: 'l', label: 'Large' },
];

export function contentStep(visit: StoreVisit, editor: ScreenEditorState): Markup {
  // The name is shown as typed, with its spaces. Trimming here would swallow the space between two
  // words, so that waits until publishing.
  const { theme, layout, orientation, textSize, name } = editor.draft;
  return html`
    <section class="qlmr-sh-section">
      <h3>Content blocks</h3>
      ${layoutBlocks(theme, layout).map((block) => drawBlock(editor, block))}
    </section>
    <section class="qlmr-sh-section">${drawPlaylists(visit, editor)}</section>
    <section class="qlmr-sh-section">
      <h3>Orientation</h3>
      <div class="qlmr-sh-chips" role="group" aria-label="Orientation">
        ${ORIENTATIONS.map(({ value, label }) =>
          chip(label, value === orientation, { on: editorEvents.action('orient', { v: value }) }),
        )}
      </div>
    </section>
    <section class="qlmr-sh-section">
      <h3>Text size</h3>
      <div class="qlmr-sh-chips" role="group" aria-label="Text size">
        ${TEXT_SIZE_LABELS.map(({ value, label }) =>
          chip(label, value === textSize, { on: editorEvents.action('size', { v: value }) }),
        )}
      </div>
    </section>
    ${textField({
      name: 'name',
      label: 'Screen name',
      value: name,
      on: editorEvents.input('name'),
      control: { maxlength: SCREEN_NAME_MAX, autocomplete: 'off' },
    })}`;
}

/**
 * A block without an entry in the draft yields undefined for both settings: it is drawn as
 * switched on, with "Auto" in place of a maximum.
 */
function drawBlock({ draft }: ScreenEditorState, { key, hasMax }: LayoutBlock): Markup {
  const { enabled, max } = draft.blocks[key] ?? {};
  const label = BLOCK_LABELS[key];
  // Only an explicit `false` switches a block off. An entry such as `{ max: 3 }` leaves it on.
  const isOn = enabled !== false;
  return html`
    <div class="qlmr-sh-block" data-key="${key}">
      ${switchField({
        name: key,
        label,
        checked: isOn,
        on: editorEvents.change('block', { key }),
        control: { 'aria-label': `${label} on or off` },
      })}
      ${
        hasMax &&
        textField({
          name: `max-${key}`,
          label: 'Max items',
          type: 'number',
          value: max,
          disabled: !isOn,
          on: editorEvents.input('max', { key }),
          control: {
            min: 1,
            max: SCREEN_BLOCK_ENTRIES_MAX,
            step: 1,
            placeholder: 'Auto',
            'aria-label': `Max items: ${label}`,
          },
        })
      }
    </div>`;
}

function drawPlaylists(visit: StoreVisit, { draft }: ScreenEditorState): Markup {
  // `playlists` is either the list or a string that tells how loading stands. "failed" has to be
  // tested before the other strings, or a refused request would be shown as loading.
  const { playlists } = playlistChoice(visit);
  const title = html`<h3>Ad playlist</h3>`;
  if (playlists === 'failed') {
    return html`${title}<p class="qlmr-sh-mut">Choosing a playlist needs the media permission. Your current choice stays as it is.</p>`;
  }
  // Past this line the type is narrowed to the list, which `map` below relies on.
  if (typeof playlists === 'string') return html`${title}<p class="qlmr-sh-mut">Loading playlists…</p>`;
  // A select has no null, so '' stands for "None" here, and the `playlist` handler turns it back
  // into null.
  return selectField({
    name: 'playlist',
    label: 'Ad playlist',
    value: draft.playlistId ?? '',
    options: [{ value: '', label: 'None' }, ...playlists.map(({ id, name }) => ({ value: id, label: name }))],
    on: editorEvents.change('playlist'),
  });
}
