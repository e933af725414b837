import { kept } from '#modules/kit/frame/kept';
import type { HouseDesk } from './house-desk';

interface Edited {
  kind: 'ann' | 'ev';
  id: string;
}

/** The announcement or event that is being edited. Only one at a time. */
const state = kept((_: HouseDesk) => ({ editing: null as Edited | null }));

export function isEdited(desk: HouseDesk, kind: Edited['kind'], id: string): boolean {
  const { editing } = state(desk);
  return editing?.kind === kind && editing.id === id;
}

export function edit(desk: HouseDesk, editing: Edited | null): void {
  state(desk).editing = editing;
}

/** Reset the form first, or the user would be asked about unsaved text. */
export function cancelEdit(desk: HouseDesk, control: HTMLElement): void {
  control.closest('form')?.reset();
  edit(desk, null);
}
