// Plain JavaScript, because the set-up looks for a browser before anything is installed or built.
import { accessSync, constants } from 'node:fs';
import { delimiter, join } from 'node:path';

const NAMES = [
  'chromium',
  'chromium-browser',
  'google-chrome-stable',
  'google-chrome',
  'microsoft-edge-stable',
  'microsoft-edge',
  'chrome',
  'msedge',
];

const MAC_PLACES = ['Chromium', 'Google Chrome', 'Microsoft Edge'].map(
  (name) => `/Applications/${name}.app/Contents/MacOS/${name}`,
);

/** @param {NodeJS.ProcessEnv} env */
function windowsPlaces(env) {
  const programs = [env.PROGRAMFILES, env['PROGRAMFILES(X86)'], env.LOCALAPPDATA].filter(
    (folder) => folder !== undefined,
  );
  const browsers = [
    'Chromium/Application/chrome.exe',
    'Google/Chrome/Application/chrome.exe',
    'Microsoft/Edge/Application/msedge.exe',
  ];
  return browsers.flatMap((browser) => programs.map((folder) => join(folder, browser)));
}

/** @param {string} file */
function isExecutable(file) {
  try {
    accessSync(file, constants.X_OK);
    return true;
  } catch {
    return false;
  }
}

/**
 * Returns the path of the browser to use: the one named in QUILLMOOR_BROWSER, else the first on PATH, else one in the
 * usual install locations.
 *
 * @param {NodeJS.ProcessEnv} env
 * @param {NodeJS.Platform} platform
 * @returns {string | null}
 */
export function findBrowser(env = process.env, platform = process.platform) {
  if (env.QUILLMOOR_BROWSER) return isExecutable(env.QUILLMOOR_BROWSER) ? env.QUILLMOOR_BROWSER : null;
  const extension = platform === 'win32' ? '.exe' : '';
  const onPath = (env.PATH ?? '')
    .split(delimiter)
    .filter(Boolean)
    .flatMap((folder) => NAMES.map((name) => join(folder, name + extension)));
  const usual = { darwin: MAC_PLACES, win32: windowsPlaces(env) }[/** @type {string} */ (platform)] ?? [];
  return [...onPath, ...usual].find(isExecutable) ?? null;
}
