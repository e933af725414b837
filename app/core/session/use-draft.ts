import { createPlayerStore } from './player-store';

type Change = string | ((now: string) => string);

interface Drafts {
  /** Key of the draft → text. */
  texts: Readonly<Record<string, string>>;
  write(about: string, change: Change): void;
}

const useDrafts = createPlayerStore<Drafts>((set) => ({
  texts: {},
  write: (about, change) =>
    set(({ texts }) => {
      const text = typeof change === 'string' ? change : change(texts[about] ?? '');
      return { texts: { ...texts, [about]: text } };
    }),
}));

/** Like `useState('')`, but keeps the text when the user leaves the screen. `about` is the key of the draft. */
export function useDraft(about: string): [text: string, write: (change: Change) => void] {
  const text = useDrafts(({ texts }) => texts[about] ?? '');
  return [text, (change) => useDrafts.getState().write(about, change)];
}
