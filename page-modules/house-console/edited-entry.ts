import { kept } from '#modules/kit/frame/kept';
import type { HouseDesk } from './house-desk';

interface Edited {
  kind: 'ann' | 'ev';
  id: string;
}

/** The one announcement or event that shows as a form in its place. */
const state = kept((_: HouseDesk) => ({ editing: null as Edited | null }));

export function isEdited(desk: HouseDesk, kind: Edited['kind'], id: string): boolean {
  const { editing } = state(desk);
  return editing?.kind === kind && editing.id === id;
}

export function edit(desk: HouseDesk, editing: Edited | null): void {
  state(desk).editing = editing;
}

/** What was typed there is meant to go. */
export function cancelEdit(desk: HouseDesk, control: HTMLElement): void {
  control.closest('form')?.reset();
  edit(desk, null);
}
