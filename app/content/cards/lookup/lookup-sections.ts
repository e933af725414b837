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

/** "me" for the lookup beside the player's own board, "opp" beside the opponent's. */
export type LookupSide = 'me' | 'opp';

const storedSections = (side: LookupSide) =>
  storedJson<SectionId[]>('device', `qv_tcg_sections:${side}`, (found) =>
    LOOKUP_SECTIONS.map(({ id }) => id).filter((id) => Array.isArray(found) && found.includes(id)),
  );

/** The open sections of the lookup on this side. They are stored on the device. */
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
