import { broughtBy } from '#modules/kit/frame/host-api';
import { kept } from '#modules/kit/frame/kept';
import { shopPath } from '#modules/kit/frame/shop-path';
import { loadPresets, presetList } from '#modules/store-hub/pages/screens/presets/preset-list';
import {
  findScreen,
  loadDetails,
  screenList,
  screenPath,
} from '#modules/store-hub/pages/screens/screen-list';
import type { StoreVisit } from '#modules/store-hub/store-page';
import { DisplayModel } from '#shared/api/display-model';
import { type ScreenRecord, type SlotRecord, SlotsAnswer } from '#shared/api/screens';
import { type AdPlaylist, PlaylistsAnswer } from '#shared/api/shop-ads';
import { EVERY_DAY } from '#shared/displays/weekday-mask';
import { draftFromScreen, isSameDraft, type ScreenDraft } from './draft';

export type EditorStep = '1' | '2' | '3';

/** Value of the design field for "the design being edited" instead of a preset. */
export const OWN_DESIGN = 'draft';

/** The values of the form for a new time slot. */
interface SlotForm {
  days: number;
  start: string;
  end: string;
  /** `OWN_DESIGN` or the id of a preset. */
  design: string;
}

/**
 * State of an open editor. Each opening creates a new object, so that late answers for an earlier one can be told
 * apart.
 */
export interface ScreenEditorState {
  /** The published state. */
  screen: ScreenRecord;
  draft: ScreenDraft;
  step: EditorStep;
  /** The shop's content for the preview; null until loaded. */
  model: DisplayModel | null;
  /** The ads of a newly selected playlist, which isn't published yet. */
  ads: DisplayModel['ads'] | null;
  slots: readonly SlotRecord[] | 'loading' | 'failed';
  newSlot: SlotForm;
  isNamingPreset: boolean;
}

const opened = kept((_: StoreVisit) => ({ editor: null as ScreenEditorState | null }));

export const playlistChoice = kept((_: StoreVisit) => ({
  playlists: 'unknown' as readonly AdPlaylist[] | 'unknown' | 'loading' | 'failed',
}));

export function currentEditor(visit: StoreVisit): ScreenEditorState | null {
  return opened(visit).editor;
}

export function isDirty({ draft, screen }: ScreenEditorState): boolean {
  return !isSameDraft(draft, draftFromScreen(screen));
}

function stepIn({ params: { step } }: StoreVisit): EditorStep {
  return step === '2' || step === '3' ? step : '1';
}

/** Opens or closes the editor according to the URL parameters. */
export function followEditor(visit: StoreVisit): void {
  const own = opened(visit);
  const { id } = visit.params;
  if (!id) {
    own.editor = null;
    loadDetails(visit);
    return;
  }
  if (own.editor?.screen.id === id) {
    own.editor.step = stepIn(visit);
    return;
  }
  openScreenEditor(visit, id);
}

function openScreenEditor(visit: StoreVisit, id: string): void {
  const own = opened(visit);
  const screen = screenList(visit).state === 'ready' && findScreen(visit, id);
  own.editor = screen ? newEditor(screen, stepIn(visit)) : null;
  if (own.editor) void loadEditor(visit, own.editor);
}

export function dropEditor(visit: StoreVisit): void {
  opened(visit).editor = null;
}

function newEditor(screen: ScreenRecord, step: EditorStep): ScreenEditorState {
  return {
    screen,
    draft: draftFromScreen(screen),
    step,
    model: null,
    ads: null,
    slots: 'loading',
    newSlot: { days: EVERY_DAY, start: '09:00', end: '17:00', design: OWN_DESIGN },
    isNamingPreset: false,
  };
}

async function loadEditor(visit: StoreVisit, editor: ScreenEditorState): Promise<void> {
  const { presets } = presetList(visit);
  await Promise.all([
    loadModel(visit, editor),
    loadSlots(visit, editor),
    loadPlaylists(visit),
    !presets?.length && loadPresets(visit),
  ]);
}

async function loadModel(visit: StoreVisit, editor: ScreenEditorState): Promise<void> {
  const { id } = editor.screen;
  const path = `${shopPath(visit.shopId, 'display-preview')}?screenId=${encodeURIComponent(id)}`;
  const answer = await visit.frame.ask(visit.api('GET', path));
  const model = answer && broughtBy(answer, DisplayModel);
  // Leave out a running takeover, which would hide the design in the preview.
  if (model) editor.model = { ...model, takeover: null };
}

export async function loadSlots(visit: StoreVisit, editor: ScreenEditorState): Promise<void> {
  editor.slots = 'loading';
  const request = visit.api('GET', screenPath(visit, editor.screen.id, 'schedules'));
  const answer = await visit.frame.ask(request, 'slots');
  if (answer) showSlots(visit, editor, broughtBy(answer, SlotsAnswer)?.schedules ?? 'failed');
}

export function showSlots(
  visit: StoreVisit,
  editor: ScreenEditorState,
  slots: ScreenEditorState['slots'],
): void {
  editor.slots = slots;
  if (typeof slots !== 'string') screenList(visit).slots.set(editor.screen.id, slots);
}

async function loadPlaylists(visit: StoreVisit): Promise<void> {
  const own = playlistChoice(visit);
  if (own.playlists !== 'unknown') return;
  own.playlists = 'loading';
  const answer = await visit.frame.ask(visit.api('GET', shopPath(visit.shopId, 'playlists')));
  if (answer) own.playlists = broughtBy(answer, PlaylistsAnswer)?.playlists ?? 'failed';
}
