/*
 * Handles what the editor's controls send: draft changes, publishing, saving presets and moving
 * between steps. Draft changes go through `design`, and the page then shows the draft against the
 * published screen. Publishing works on the draft as it was at the click, so editing can go on
 * during the request and is merged with the result afterwards. Handlers look up the current editor
 * when they run, since it may have been closed or replaced.
 */
import { changeHandler } from '#modules/kit/frame/changes';
import { broughtBy } from '#modules/kit/frame/host-api';
import type { Entered, Sent } from '#modules/kit/frame/page-events';
import { shopPath } from '#modules/kit/frame/shop-path';
import { findLayout } from '#modules/store-hub/pages/screens/design-tables';
import { presetList } from '#modules/store-hub/pages/screens/presets/preset-list';
import { changeScreen, findScreen, screenList, showAnew } from '#modules/store-hub/pages/screens/screen-list';
import { withBlock } from '#modules/store-hub/pages/screens/screen-looks';
import { type StoreVisit, storeEvents } from '#modules/store-hub/store-page';
import { toastedFailure } from '#modules/store-hub/toasted-failure';
import { DisplayModel } from '#shared/api/display-model';
import { PresetRecord, type ScreenRecord } from '#shared/api/screens';
import {
  SCREEN_BLOCK_ENTRIES_MAX,
  type ScreenBlockKey,
  type ScreenOrientation,
  type ScreenTextSize,
} from '#shared/displays/screen-choices';
import { mergeChanges } from '#shared/lib/merging';
import { isWholeBetween } from '#shared/lib/numbers';
import { draftFromScreen, isSameDraft, type ScreenDraft } from './draft';
import { currentEditor, dropEditor, type EditorStep, isDirty, type ScreenEditorState } from './editor';
import { closeEditor } from './leaving';

/**
 * The request and its button must use the same name: the handler runs under it as `place`, and the
 * button asks `isBusy` for it.
 */
export const PUBLISHING = 'publish';
export const SAVING_PRESET = 'preset';

/**
 * One shared object, because `withAds` compares ads by identity: choosing "None" again reuses the
 * copied model. It must not be changed in place.
 */
const NO_ADS = { seconds: 8, items: [] };

/** Changes the draft, if an editor is open. */
function design(visit: StoreVisit, changes: Partial<ScreenDraft>): void {
  // The draft is replaced, not altered, because `publishDraft` still holds an earlier draft as
  // `sent` and compares with it later.
  const editor = currentEditor(visit);
  if (editor) editor.draft = { ...editor.draft, ...changes };
}

/**
 * Without an open editor `withBlock` gets undefined for the blocks, and `design` then drops the
 * result.
 */
function designBlock(visit: StoreVisit, key: ScreenBlockKey, change: Parameters<typeof withBlock>[2]): void {
  design(visit, { blocks: withBlock(currentEditor(visit)?.draft.blocks, key, change) });
}

/** All settings are published at once: merge in what other members have changed since the editor was opened. */
function withOthersChanges(
  visit: StoreVisit,
  screen: ScreenRecord,
  draft: ScreenDraft,
  newest: ScreenRecord | undefined,
): ScreenDraft {
  const loaded = screenList(visit).loaded.find(({ id }) => id === screen.id);
  // The comparison is that of `draftSignature`, so a block without an entry equals one that is
  // explicitly on and causes no merge.
  if (!newest || (loaded && isSameDraft(draftFromScreen(newest), draftFromScreen(loaded)))) return draft;
  // A merge of three states with the screen as the editor knows it as the base. If the draft
  // changed the theme to cork and another member changed the layout from A to C, cork with layout
  // C is published.
  return mergeChanges(draftFromScreen(screen), draft, draftFromScreen(newest));
}

/**
 * `sent` is the draft at the moment of the click. It serves as the request's content and later as
 * the base for finding newer edits.
 */
const publishDraft = changeHandler<{ editor: ScreenEditorState; sent: ScreenDraft }, StoreVisit>({
  place: PUBLISHING,
  async send({ editor, sent }, visit) {
    // A blank name is refused without a request. The result has the form of a failed answer, so it
    // is reported like one.
    if (!sent.name.trim()) {
      return { ok: false, status: 0, data: { error: 'Give the screen a name before publishing.' } };
    }
    // The name is trimmed after the merge, because the merged name may come from either side.
    return changeScreen(visit, editor.screen.id, (newest) => {
      const design = withOthersChanges(visit, editor.screen, sent, newest);
      return { ...design, name: design.name.trim() };
    });
  },
  ...toastedFailure('Could not publish. Try again.', { 404: 'This screen no longer exists.' }),
  reloads: false,
  done(_, visit, { editor, sent }) {
    // If the screen is no longer in the list, its published state is put together from the
    // editor's screen and the sent settings.
    const published = findScreen(visit, editor.screen.id) ?? { ...editor.screen, ...sent };
    showAnew(visit);
    // The steps above also apply if the editor was closed or another one opened meanwhile. What
    // follows belongs to the editor that published.
    if (currentEditor(visit) !== editor) return;
    // Keep changes made during the request as unpublished.
    editor.draft = mergeChanges(sent, editor.draft, draftFromScreen(published));
    // The new base for telling what is unpublished. If "Window " was sent and published as
    // "Window" while "Door" was typed, the draft keeps "Door" and counts as unpublished. Without
    // further typing it would take over the trimmed "Window".
    editor.screen = published;
    visit.toast('ok', 'Published — the TV updates within a few seconds.');
  },
});

async function previewPlaylist(
  visit: StoreVisit,
  editor: ScreenEditorState,
  playlistId: string,
): Promise<void> {
  const path = `${shopPath(visit.shopId, 'display-preview')}?playlistId=${encodeURIComponent(playlistId)}`;
  const answer = await visit.frame.ask(visit.api('GET', path), 'playlist');
  const ads = answer && broughtBy(answer, DisplayModel)?.ads;
  // The answer may come after another playlist was picked, and its ads would then be the wrong
  // ones. Without a usable answer the earlier ads stay.
  if (ads && editor.draft.playlistId === playlistId) editor.ads = ads;
}

const savePreset = changeHandler<Sent, StoreVisit>({
  place: SAVING_PRESET,
  async send({ fields }, visit) {
    const name = fields.text('preset').trim();
    // A preset holds the look alone: playlist and takeover permission stay with the screen.
    const { theme, layout, orientation, textSize, blocks } = currentEditor(visit)?.draft ?? {};
    const preset = { name, theme, layout, orientation, textSize, blocks };
    if (name) return visit.api('POST', shopPath(visit.shopId, 'display-presets'), preset);
    return { ok: false, status: 0, data: { error: 'A preset needs a name.' } };
  },
  ...toastedFailure('Could not save the preset.', {
    409: "You've reached the limit of 50 presets. Delete one first.",
  }),
  reloads: false,
  // Runs on success, so after a failure the name form stays open for another try.
  done(answer, visit) {
    const own = presetList(visit);
    const preset = broughtBy(answer, PresetRecord);
    if (preset) own.presets = [...(own.presets ?? []), preset];
    const editor = currentEditor(visit);
    if (editor) editor.isNamingPreset = false;
    visit.toast('ok', 'Preset saved.');
  },
});

/**
 * The value from the button's `data-v` attribute. The type parameter describes what the markup
 * puts there; it checks nothing at run time.
 */
interface Choice<Value extends string = string> {
  v: Value;
}

export const editorEvents = storeEvents()({
  actions: {
    // Unlike `back-force`, it goes through `closeEditor`, which asks first if there are
    // unpublished changes.
    back: (_, visit) => closeEditor(visit, {}),
    'back-force'(_, visit) {
      dropEditor(visit);
      visit.nav.setParams({});
    },
    step({ tab }: { tab: EditorStep }, visit) {
      const editor = currentEditor(visit);
      if (!editor || editor.step === tab) return;
      editor.step = tab;
      // The id has to go along, since parameters without it lead back to the list.
      visit.nav.setParams({ id: editor.screen.id, step: tab });
    },
    theme({ v }: Choice, visit) {
      const layout = currentEditor(visit)?.draft.layout ?? '';
      // Keeps the layout if the new theme has one of the same letter. With F chosen and a theme
      // without F, the draft falls back to A.
      design(visit, { theme: v, layout: findLayout(v, layout) ? layout : 'A' });
    },
    layout({ v }: Choice, visit) {
      // A layout that the draft's theme does not have is ignored, so the pair in the draft stays
      // one that can be found.
      if (findLayout(currentEditor(visit)?.draft.theme ?? '', v)) design(visit, { layout: v });
    },
    orient({ v }: Choice<ScreenOrientation>, visit) {
      design(visit, { orientation: v });
    },
    size({ v }: Choice<ScreenTextSize>, visit) {
      design(visit, { textSize: v });
    },
    publish(_, visit) {
      const editor = currentEditor(visit);
      return editor && isDirty(editor) && publishDraft({ editor, sent: editor.draft }, visit);
    },
    'preset-open'(_, visit) {
      const editor = currentEditor(visit);
      if (editor) editor.isNamingPreset = true;
    },
    'preset-close'(_, visit) {
      const editor = currentEditor(visit);
      if (editor) editor.isNamingPreset = false;
    },
  },
  changes: {
    block({ key, checked }: Entered & { key: ScreenBlockKey }, visit) {
      designBlock(visit, key, { enabled: checked });
    },
    // "None" empties the ads at once without a request. For a playlist, the preview keeps the
    // earlier ads until the answer arrives.
    playlist({ value }, visit) {
      const editor = currentEditor(visit);
      design(visit, { playlistId: value || null });
      if (!editor) return undefined;
      if (!value) editor.ads = NO_ADS;
      return value ? previewPlaylist(visit, editor, value) : undefined;
    },
    takeover({ checked }, visit) {
      design(visit, { takeoverAllowed: checked });
    },
  },
  inputs: {
    name({ value }, visit) {
      design(visit, { name: value });
    },
    max({ key, value }: Entered & { key: ScreenBlockKey }, visit) {
      // "12" gives 12 if the limit allows it. An empty field gives NaN and "0" lies below the
      // range: both become undefined, which the field shows as "Auto".
      const max = Number.parseInt(value, 10);
      designBlock(visit, key, { max: isWholeBetween(max, 1, SCREEN_BLOCK_ENTRIES_MAX) ? max : undefined });
    },
  },
  forms: {
    presetsave: savePreset,
  },
});
