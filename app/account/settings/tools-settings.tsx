/*
 * Lists links to screens that live outside the settings page, drawn from one constant table. Each
 * row is a router link, so following it changes the route without reloading the application.
 */
import { Link } from 'react-router';
import { SettingsSection } from './settings-frame';
import { SettingsIcon } from './settings-icons';
import './tools-settings.css';

/**
 * The path is also the React key, so two rows can't share one. It may carry a query, as the Stats
 * row does to name a tab.
 */
const TOOLS_AND_TESTING_LINKS = [
  { path: '/settings/camera', label: 'Camera Setup', line: 'Devices, image, table zones' },
  { path: '/replays', label: 'Replays', line: 'Watch past games' },
  { path: '/reels', label: 'Saved Reels', line: 'Manage highlight reels' },
  { path: '/profile?tab=game-stats', label: 'Stats', line: 'Play statistics and match history' },
];

export function ToolsSettings() {
  return (
    <SettingsSection
      id="tools"
      title="Tools & Testing"
      desc="Everything that opens its own screen."
      icon="wrench"
    >
      <div className="qlmr-tools">
        {TOOLS_AND_TESTING_LINKS.map(({ path, label, line }) => (
          <Link key={path} to={path}>
            <span>
              <strong>{label}</strong>
              <small>{line}</small>
            </span>
            <SettingsIcon name="chevron" />
          </Link>
        ))}
      </div>
    </SettingsSection>
  );
}
