import type { RulesTarget } from '#shared/rules/rules-site';
import { createPlayerStore } from '../../../core/session/player-store';

interface RulesPanelStore {
  isOpen: boolean;
  /** Kept when the panel is closed, so that it opens with the same page. */
  target: RulesTarget;
  open(target?: RulesTarget): void;
  close(): void;
  toggle(): void;
}

export const useRulesPanelStore = createPlayerStore<RulesPanelStore>((set) => ({
  isOpen: false,
  target: { kind: 'home' },
  open: (target) => set({ isOpen: true, ...(target && { target }) }),
  close: () => set({ isOpen: false }),
  toggle: () => set(({ isOpen }) => ({ isOpen: !isOpen })),
}));

/** For screens that don't need the state of the panel. */
export function useOpenRulesPanel(): RulesPanelStore['open'] {
  return useRulesPanelStore((store) => store.open);
}
