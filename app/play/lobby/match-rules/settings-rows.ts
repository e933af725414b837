import type { LobbySettings } from '#shared/lobby/lobby-settings';

/** What every group of rows in the settings editor is given. */
export interface SettingsRowsProps {
  settings: LobbySettings;
  /** Takes only what has changed. */
  onChange: (changes: LobbySettings) => void;
}
