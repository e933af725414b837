export const LOOK_LABEL = 'Look';
export const LOOK_HELP = 'You can change this any time in your settings.';
export const LOOK_OPTIONS = [
  { value: 'light', label: 'Light' },
  { value: 'dark', label: 'Dark' },
] as const;

/** The colour theme. The service and the desktop application call it "theme". */
export type Look = (typeof LOOK_OPTIONS)[number]['value'];
export const LOOKS = LOOK_OPTIONS.map(({ value }) => value);

export const DEFAULT_LOOK: Look = 'light';

/** The theme with this name, or null. */
export function normalizeTheme(value: unknown): Look | null {
  return LOOK_OPTIONS.find((option) => option.value === value)?.value ?? null;
}

export function normalizeLook(value: unknown): Look {
  return normalizeTheme(value) ?? DEFAULT_LOOK;
}
