/*
 * Provides the two panels beside the settings: shortcuts to other screens, and facts about the
 * installation that can be copied as text. The facts come from the desktop bridge after the first
 * render, so a dash stands in for a value until it arrives. A failed request is ignored and leaves
 * the dash.
 */
import { useEffect, useState } from 'react';
import { copyToClipboard } from '#modules/kit/dom/copy-to-clipboard';
import { useBriefSign } from '../../core/async/use-brief-sign';
import { desktopBridge } from '../../core/device/desktop-bridge';
import { GoButton } from '../../core/kit/buttons/go-button';
import { SettingsIcon } from './settings-icons';
import { useAppVersion } from './use-app-version';
import './side-panels.css';

export function QuickActionsPanel() {
  return (
    <section className="qlmr-panel qlmr-set-side">
      <h2>
        <SettingsIcon name="bolt" /> Quick Actions
      </h2>
      <GoButton className="qlmr-btn" to="/settings/camera">
        Camera Setup
      </GoButton>
      <GoButton className="qlmr-btn" to="/game-library">
        Game Library
      </GoButton>
    </section>
  );
}

const COPIED_MS = 1500;

/** Information that the support team asks for. Renders nothing without the desktop application. */
export function SystemInfoPanel() {
  const version = useAppVersion();
  const [platform, setPlatform] = useState('');
  const [isCopied, tellCopied] = useBriefSign(COPIED_MS);
  // Without a bridge the optional chain ends before "then", so nothing is requested.
  useEffect(() => {
    desktopBridge()
      ?.getPlatform()
      .then(setPlatform, () => {});
  }, []);

  // This return has to stay below the hooks, because React needs the same hooks in the same order
  // at each render.
  if (!desktopBridge()) return null;
  const facts = [
    ['App Version', version || '—'],
    ['Platform', platform || '—'],
  ] as const;
  // One fact per line, such as "App Version: 1.0.5". A value that hasn't loaded is copied as a
  // dash.
  const text = facts.map(([name, value]) => `${name}: ${value}`).join('\n');
  return (
    <section className="qlmr-panel qlmr-set-side">
      <h2>
        <SettingsIcon name="info" /> System Info
      </h2>
      <dl>
        {facts.map(([name, value]) => (
          <div key={name}>
            <dt>{name}</dt>
            <dd>{value}</dd>
          </div>
        ))}
      </dl>
      <button
        type="button"
        className="qlmr-btn"
        onClick={async () => (await copyToClipboard(text)) && tellCopied()}
      >
        {isCopied ? 'Copied' : 'Copy System Info'}
      </button>
    </section>
  );
}
