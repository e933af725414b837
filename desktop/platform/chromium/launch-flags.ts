import type { PlatformOptions, WindowOptions } from '../platform';

/** What the browser would do besides showing our pages. */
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

/** A game goes on, and is captured, while its window is covered or minimised. */
const AWAKE = [
  '--disable-backgrounding-occluded-windows',
  '--disable-renderer-backgrounding',
  '--disable-background-timer-throttling',
];

/** The sandbox can't start for root, who in turn is warned of that in every window unless it is a test. */
const AS_ROOT = ['--no-sandbox', '--test-type'];

/** What a player has chosen is in the browser's files a second later, where it would otherwise wait for minutes. */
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
    // On X11 the taskbar would count our windows among those of the user's browser.
    '--class=Quillmoor',
    // The players' videos start with the game, not with a click.
    '--autoplay-policy=no-user-gesture-required',
    // Nothing in the profile is worth asking the user to unlock a keyring for.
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
