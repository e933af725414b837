/*
 * Draws the editor of an open screen: head, live preview, the current step, the card for
 * disconnecting and the publish bar. `drawEditor` reads the editor state without changing it, and
 * its controls send their actions to `editorEvents` or `screenActions`. Preview and steps are
 * drawn from the draft, while the status comes from the published screen. `drawNotFound` takes the
 * place of all this if there is no screen to edit.
 */
import { isBusy } from '#modules/kit/frame/changes';
import { button } from '#modules/kit/pieces/button';
import { btn, card, pageHead, pill, screenStatusPill, tabs } from '#modules/store-hub/kit/pieces';
import { findLayout } from '#modules/store-hub/pages/screens/design-tables';
import { presetNameField } from '#modules/store-hub/pages/screens/presets/presets-card';
import { preview } from '#modules/store-hub/pages/screens/previews';
import { screenActions } from '#modules/store-hub/pages/screens/screen-actions';
import { lookLabel } from '#modules/store-hub/pages/screens/screen-looks';
import type { StoreVisit } from '#modules/store-hub/store-page';
import { html, type Markup } from '#shared/lib/markup';
import { contentStep } from './content-step';
import { designStep } from './design-step';
import { type EditorStep, isDirty, type ScreenEditorState } from './editor';
import { editorEvents, PUBLISHING, SAVING_PRESET } from './editor-events';
import { scheduleStep } from './schedule-step';
import './editor.css';

/**
 * The ids are also the values of `editor.step` and of the page's `step` parameter, so a changed id
 * must be changed there too.
 */
const EDITOR_STEPS: readonly {
  id: EditorStep;
  label: string;
  draw(visit: StoreVisit, editor: ScreenEditorState): Markup;
}[] = [
  { id: '1', label: '1  Choose design', draw: designStep },
  { id: '2', label: '2  Content & settings', draw: contentStep },
  { id: '3', label: '3  Schedule', draw: scheduleStep },
];

/** The editor for the design of a TV. Changes are shown on the TV only after "Publish". */
export function drawEditor(visit: StoreVisit, editor: ScreenEditorState): Markup {
  // `screen` is the published state and `draft` the edited one. The heading falls back to the
  // published name while the name field is empty.
  const { screen, draft, step } = editor;
  const isUnpublished = isDirty(editor);
  // Built once and placed in both the head and the bar, so the two buttons are enabled and
  // disabled together. `PUBLISHING` is also the `place` of the request, which is how `isBusy`
  // finds it and a second click during publishing is prevented.
  const publish = btn('Publish to Screen', {
    kind: 'primary',
    icon: 'upload',
    disabled: !isUnpublished || isBusy(visit, PUBLISHING),
    on: editorEvents.action('publish'),
  });
  // False if nothing is unpublished: the head then shows no pill, and the bar falls back to "Up to
  // date".
  const state = isUnpublished && pill('warn', 'Draft · not on the TV yet');
  return html`
    <div data-key="editor-back">
      ${btn('Screens', { small: true, icon: 'back', on: html`${editorEvents.action('back')} autofocus` })}
    </div>
    ${pageHead(
      `Edit: ${draft.name || screen.name}`,
      html`${screenStatusPill(screen)} ${state}`,
      html`${btn('Save as Preset', { icon: 'plus', on: editorEvents.action('preset-open') })} ${publish}`,
    )}
    <div class="qlmr-sh-editor" data-key="editor">
      ${drawPreview(visit, editor)}
      <div class="qlmr-sh-editor__steps">
        ${editor.isNamingPreset && drawPresetPrompt(visit)}
        ${card(
          html`
            ${tabs(EDITOR_STEPS, step, { on: (id) => editorEvents.action('step', { tab: id }), label: 'Steps' })}
            <div class="qlmr-sh-editor__step" data-key="step-${step}">
              ${EDITOR_STEPS.find(({ id }) => id === step)?.draw(visit, editor)}
            </div>`,
          { key: 'steps' },
        )}
        ${card(
          html`
            <div class="qlmr-sh-danger">
              <p class="qlmr-sh-mut">The TV stops showing your content. Pair it again with a new code to bring it back.</p>
              ${btn('Revoke Screen', {
                data: { accent: 'red' },
                icon: 'trash',
                on: screenActions.action('revoke', { sid: screen.id }),
              })}
            </div>`,
          { title: 'Disconnect this screen', key: 'danger' },
        )}
      </div>
    </div>
    <div class="qlmr-sh-publish" data-key="publish">
      ${state || html`<span class="qlmr-sh-mut">Up to date</span>`}
      ${publish}
    </div>`;
}

/**
 * Takes only the draft settings that shape the picture; name, playlist and takeover permission are
 * left out. Unlike the tiles, it follows the draft's orientation.
 */
function drawPreview(visit: StoreVisit, { model, ads, draft }: ScreenEditorState): Markup {
  const { theme, layout, blocks, orientation, textSize } = draft;
  const name = findLayout(theme, layout)?.name;
  // `ads` are those of a playlist picked in the editor. Without them the model keeps its own.
  const shown = model && ads ? withAds(model, ads) : model;
  return html`
    <figure class="qlmr-sh-editor__preview">
      ${preview(visit, shown, { theme, layout, blocks, orientation, textSize })}
      <figcaption class="qlmr-sh-mut">Live preview · ${lookLabel(draft)}${name && ` — ${name}`}</figcaption>
    </figure>`;
}

type Model = NonNullable<ScreenEditorState['model']>;

/**
 * Holds the latest copy for each model. Ads X drawn twice give one copy; X, then Y, then X again
 * give three. The weak keys let a copy go together with its model.
 */
const withOtherAds = new WeakMap<Model, Model>();

/** Returns the same object for the same arguments, because previews are redrawn for each new model. */
function withAds(model: Model, ads: NonNullable<ScreenEditorState['ads']>): Model {
  const known = withOtherAds.get(model);
  if (known?.ads === ads) return known;
  const shown = { ...model, ads };
  withOtherAds.set(model, shown);
  return shown;
}

/**
 * The typed name is not part of the editor state: `savePreset` reads it from the form when it is
 * sent.
 */
function drawPresetPrompt(visit: StoreVisit): Markup {
  return card(
    html`
      <form class="qlmr-sh-line"${editorEvents.form('presetsave')}>
        ${presetNameField()}
        ${button('Save Preset', { look: 'primary', submits: true, disabled: isBusy(visit, SAVING_PRESET) })}
        ${btn('Cancel', { on: editorEvents.action('preset-close') })}
      </form>
      <p class="qlmr-sh-mut">Saves the design shown in the preview, including unpublished changes.</p>`,
    { title: 'Save as preset', key: 'preset' },
  );
}

/**
 * There is no draft to lose here, so the button uses `back-force`, which leaves without a
 * question.
 */
export function drawNotFound(): Markup {
  const actionsHtml = btn('Back to Screens', { kind: 'accent', on: editorEvents.action('back-force') });
  return card('That screen could not be found. It may have been disconnected.', {
    title: 'Screen not found',
    actionsHtml,
  });
}
