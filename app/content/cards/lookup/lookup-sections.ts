import { useState } from 'react';
import { storedJson } from '#modules/kit/device/stored-value';
import { toggleInList } from '#shared/lib/lists';

export const LOOKUP_SECTIONS = [
  { id: 'pinned', label: 'Pinned', icon: 'star' },
  { id: 'recent', label: 'Recent', icon: 'calendar' },
  { id: 'search', label: 'Search Results', icon: 'cards' },
  { id: 'all', label: 'All Cards', icon: 'collection' },
] as const;

export type LookupSection = (typeof LOOKUP_SECTIONS)[number];
type SectionId = LookupSection['id'];

/** Whose board the lookup stands beside. */
export type LookupSide = 'me' | 'opp';

const storedSections = (side: LookupSide) =>
  storedJson<SectionId[]>('device', `qv_tcg_sections:${side}`, (found) =>
    LOOKUP_SECTIONS.map(({ id }) => id).filter((id) => Array.isArray(found) && found.includes(id)),
  );

/** Which sections are open, as the player left them beside this board. */
export function useOpenSections(side: LookupSide) {
  const [open, setOpen] = useState(storedSections(side).read);
  const change = (next: SectionId[]) => {
    storedSections(side).write(next);
    setOpen(next);
  };
  return {
    isOpen: (id: SectionId) => open.includes(id),
    toggle: (id: SectionId) => change(toggleInList(open, id)),
    open(id: SectionId) {
      if (!open.includes(id)) change([...open, id]);
    },
  };
}
