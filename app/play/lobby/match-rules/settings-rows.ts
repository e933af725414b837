import type { LobbySettings } from '#shared/lobby/lobby-settings';

/** The props of each group of settings. */
export interface SettingsRowsProps {
  settings: LobbySettings;
  /** Pass only the changed settings. */
  onChange: (changes: LobbySettings) => void;
}
