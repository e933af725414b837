/*
 * Shows the settings sections on one long page, beside a navigation list that marks the current
 * one. One table supplies both the buttons and the sections, so their ids and their order agree.
 * The marked id has two sources: a link or a click sets it directly and scrolls to the section,
 * and an IntersectionObserver sets it while the player scrolls. A ref decides which source counts:
 * goTo sets it, and a scroll by hand clears it.
 */
import { type ComponentType, useEffect, useEffectEvent, useRef, useState } from 'react';
import { useLocation } from 'react-router';
import { onScrollByHand } from '../../core/dom/scroll-by-hand';
import { PageBanner } from '../../core/kit/banner/page-banner';
import { SupportSettings } from '../support/support-settings';
import { AppearanceSettings } from './appearance-settings';
import { AudioSettings } from './audio-settings';
import { CameraVideoSettings } from './camera-video-settings';
import { DeleteAccountSettings } from './delete-account-settings';
import { DisplaySettings } from './display-settings';
import { GamePackSettings } from './game-pack-settings';
import { PrivacySettings } from './privacy-settings';
import { SettingsIcon, type SettingsIconName } from './settings-icons';
import { QuickActionsPanel, SystemInfoPanel } from './side-panels';
import { StreamingSettings } from './streaming-settings';
import { ToolsSettings } from './tools-settings';
import { UpdateSettings } from './update-settings';
import './settings-page.css';

interface SettingsSectionEntry {
  /**
   * Serves as the React key, as the hash of a link (#audio) and, with a prefix, as the element id
   * (set-audio). It has to match the id that the section's own component uses, or scrolling and
   * observing miss the section.
   */
  id: string;
  label: string;
  line: string;
  icon: SettingsIconName;
  /**
   * Rendered without props, so a section has to get its settings by itself.
   */
  Section: ComponentType;
}

/** In the order of the page. */
const SETTINGS_SECTIONS: readonly SettingsSectionEntry[] = [
  { id: 'display', label: 'Display', line: 'Window mode', icon: 'display', Section: DisplaySettings },
  {
    id: 'appearance',
    label: 'Appearance',
    line: 'Light or dark theme',
    icon: 'appearance',
    Section: AppearanceSettings,
  },
  {
    id: 'audio',
    label: 'Audio',
    line: 'Microphone, speakers, volume',
    icon: 'microphone',
    Section: AudioSettings,
  },
  {
    id: 'camera',
    label: 'Camera & Video',
    line: 'Device, quality, image',
    icon: 'videoCamera',
    Section: CameraVideoSettings,
  },
  {
    id: 'streaming',
    label: 'Streaming (OBS)',
    line: 'Broadcast, overlays',
    icon: 'broadcast',
    Section: StreamingSettings,
  },
  {
    id: 'privacy',
    label: 'Privacy',
    line: 'Safety captures, crash reports',
    icon: 'shield',
    Section: PrivacySettings,
  },
  {
    id: 'game-packs',
    label: 'Game Packs',
    line: 'Downloads, updates',
    icon: 'layers',
    Section: GamePackSettings,
  },
  {
    id: 'updates',
    label: 'App Updates',
    line: 'Version, release channel',
    icon: 'refresh',
    Section: UpdateSettings,
  },
  {
    id: 'support',
    label: 'Help & Support',
    line: 'Help center, tickets',
    icon: 'help',
    Section: SupportSettings,
  },
  { id: 'account', label: 'Account', line: 'Delete account', icon: 'user', Section: DeleteAccountSettings },
  {
    id: 'tools',
    label: 'Tools & Testing',
    line: 'Camera, replays, reels, stats',
    icon: 'wrench',
    Section: ToolsSettings,
  },
];

/**
 * Null if the page has no such element. Both callers then skip it.
 */
const elementOf = (id: string) => document.getElementById(`set-${id}`);

/**
 * The selected section: the one that a link or a click has selected, until the player scrolls. Then it is the topmost
 * section in the upper part of the window.
 */
function useActiveSection() {
  const { hash, key } = useLocation();
  // The hash includes its number sign, hence the slice: "#audio" gives "audio". Without a hash the
  // first section is selected.
  const [active, setActive] = useState(hash.slice(1) || 'display');
  /**
   * True after a link or a click. The last sections can't be scrolled to the top of the window, so the observer would
   * select another one.
   */
  const isAskedFor = useRef(false);

  function goTo(id: string): void {
    // Set before the scrolling starts. A smooth scroll moves other sections through the observed
    // strip, and without this flag the mark would jump along with them.
    isAskedFor.current = true;
    setActive(id);
    elementOf(id)?.scrollIntoView({ behavior: 'smooth', block: 'start' });
  }

  // goTo is a new function at each render. As an effect event, this can call the current one
  // without making it a dependency, so the effect below runs for a navigation and not for each
  // render. It also runs after the first render, which scrolls a page opened with a hash to its
  // section.
  const followAddress = useEffectEvent(() => {
    if (hash) goTo(hash.slice(1));
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: `key` changes if the same link is clicked again.
  useEffect(() => followAddress(), [hash, key]);

  useEffect(() => {
    // The observer reports only the sections whose state has changed, so the ones in view have to
    // be remembered between its calls.
    const seen = new Set<string>();
    // The margins cut 80 pixels off the top and 60% off the bottom. In a window 1000 pixels high,
    // a section counts while a part of it lies between 80 and 400.
    const watch = new IntersectionObserver(
      (entries) => {
        for (const { target, isIntersecting } of entries) {
          if (isIntersecting) seen.add(target.id);
          else seen.delete(target.id);
        }
        // Searches in page order, not in the order of arrival: with "camera" and "audio" both in
        // view, "audio" is found. If nothing is in view, the last selection stays.
        const top = SETTINGS_SECTIONS.find(({ id }) => seen.has(`set-${id}`));
        if (top && !isAskedFor.current) setActive(top.id);
      },
      { rootMargin: '-80px 0px -60% 0px', threshold: 0 },
    );
    // The effect runs once, after the sections have been rendered. An element added later would
    // not be observed.
    for (const { id } of SETTINGS_SECTIONS) {
      const element = elementOf(id);
      if (element) watch.observe(element);
    }
    // This only lets the observer select again. The mark itself moves when the observer next
    // reports a change.
    const stopListening = onScrollByHand(window, () => {
      isAskedFor.current = false;
    });
    return () => {
      watch.disconnect();
      stopListening();
    };
  }, []);

  // Without "as const" the type would be an array in which each item could be either the id or the
  // function.
  return [active, goTo] as const;
}

export function SettingsPage() {
  const [active, goTo] = useActiveSection();
  return (
    <div className="qlmr-page" data-pillar="library">
      <PageBanner
        pillar="library"
        eyebrow="Account"
        title={
          <>
            SET<span className="qlmr-banner__accent">TINGS</span>
          </>
        }
        subtitle="Customize your experience. Play your way."
      />
      <div className="qlmr-settings">
        <nav className="qlmr-settings__nav" aria-label="Settings sections">
          {SETTINGS_SECTIONS.map(({ id, label, line, icon }) => (
            <button
              key={id}
              type="button"
              aria-current={id === active ? 'true' : undefined}
              onClick={() => goTo(id)}
            >
              <SettingsIcon name={icon} />
              <span>
                <strong>{label}</strong>
                <small>{line}</small>
              </span>
              <SettingsIcon name="chevron" />
            </button>
          ))}
        </nav>
        <div className="qlmr-settings__sections">
          {SETTINGS_SECTIONS.map(({ id, Section }) => (
            <Section key={id} />
          ))}
          <footer>Quillmoor · © The makers of Quillmoor</footer>
        </div>
        <aside className="qlmr-settings__side" aria-label="Quick actions and system info">
          <QuickActionsPanel />
          <SystemInfoPanel />
        </aside>
      </div>
    </div>
  );
}
