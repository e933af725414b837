import type { PlatformOptions, WindowOptions } from '../platform';

/** Turns off browser features that an application window doesn't need. */
const QUIET = [
  '--no-first-run',
  '--no-default-browser-check',
  '--no-pings',
  '--disable-background-networking',
  '--disable-component-update',
  '--disable-default-apps',
  '--disable-domain-reliability',
  '--disable-extensions',
  '--disable-search-engine-choice-screen',
  '--disable-sync',
  '--hide-crash-restore-bubble',
  '--disable-features=Translate,MediaRouter,GlobalMediaControls',
];

/**
 * Keeps pages running at full speed while their window is covered or minimised, because games and captures continue.
 */
const AWAKE = [
  '--disable-backgrounding-occluded-windows',
  '--disable-renderer-backgrounding',
  '--disable-background-timer-throttling',
];

/** Chromium can't use its sandbox as root. `--test-type` hides the warning about that. */
const AS_ROOT = ['--no-sandbox', '--test-type'];

/**
 * Writes local storage to disk within a second instead of minutes, so that a crash doesn't lose the player's choices.
 */
const KEEPING = ['--enable-aggressive-domstorage-flushing'];

const HEADLESS = ['--headless', '--screen-info={1920x1080}'];

type BrowserOptions = Pick<
  PlatformOptions,
  'profileDir' | 'headless' | 'remoteDebugging' | 'disableVideoOverlays'
>;

type FirstWindow = Pick<WindowOptions, 'url' | 'contentSize' | 'fullscreen'>;

export function launchFlags(options: BrowserOptions, firstWindow: FirstWindow): string[] {
  const { width, height } = firstWindow.contentSize;
  const isRoot = process.getuid?.() === 0;
  return [
    '--remote-debugging-pipe',
    `--user-data-dir=${options.profileDir}`,
    `--app=${firstWindow.url}`,
    `--window-size=${width},${height}`,
    // Otherwise the taskbar on X11 would group our windows with those of the user's browser.
    '--class=Quillmoor',
    // The videos of other players have to start without a click.
    '--autoplay-policy=no-user-gesture-required',
    // Don't ask the user to unlock a keyring: the profile contains no passwords.
    '--password-store=basic',
    ...QUIET,
    ...AWAKE,
    ...KEEPING,
    ...(isRoot ? AS_ROOT : []),
    ...(firstWindow.fullscreen ? ['--start-fullscreen'] : []),
    ...(options.headless ? HEADLESS : []),
    ...(options.remoteDebugging ? ['--remote-debugging-port=0'] : []),
    ...(options.disableVideoOverlays ? ['--disable-direct-composition-video-overlays'] : []),
  ];
}
