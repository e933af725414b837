/*
 * Shows one switch for updating installed packs automatically. The pack store holds the
 * preference, and the switch passes its new value directly to the store's setter.
 */
import { usePackStore } from '../../content/packs/pack-store';
import { SettingsRow, SettingsSection, SettingsSwitch } from './settings-frame';

export function GamePackSettings() {
  // Subscribes to this one field, so other changes in the pack store do not render the section
  // again.
  const isOn = usePackStore((store) => store.autoUpdateEnabled);
  const { setAutoUpdateEnabled } = usePackStore.getState();
  return (
    <SettingsSection
      id="game-packs"
      title="Game Packs"
      desc="Installing and removing packs is the Game Library's job — this is the background preference."
      icon="layers"
    >
      <SettingsRow
        icon="refresh"
        label="Auto-update installed packs"
        desc="Silently redownload a pack when a newer version ships. Packs you haven't installed are never downloaded."
      >
        <SettingsSwitch label="Auto-update installed packs" checked={isOn} onChange={setAutoUpdateEnabled} />
      </SettingsRow>
    </SettingsSection>
  );
}
