/*
 * Shows one switch for the dark theme. The switch mirrors the theme store and writes the choice
 * back through the store's `set`, so no second copy of the theme is kept here.
 */
import { useThemeStore } from '../../core/theme/theme-store';
import { SettingsRow, SettingsSection, SettingsSwitch } from './settings-frame';

export function AppearanceSettings() {
  const isDark = useThemeStore(({ theme }) => theme === 'dark');
  // Read without a subscription, because the action is only called, not displayed.
  const { set } = useThemeStore.getState();
  return (
    <SettingsSection
      id="appearance"
      title="Appearance"
      desc="Light or dark. Saved to your account and used on every device you sign in on."
      icon="appearance"
    >
      <SettingsRow
        icon="appearance"
        label="Dark theme"
        desc="Off is the light theme. Matches are always shown dark."
      >
        <SettingsSwitch
          label="Dark theme"
          checked={isDark}
          onChange={(dark) => void set(dark ? 'dark' : 'light')}
        />
      </SettingsRow>
    </SettingsSection>
  );
}
