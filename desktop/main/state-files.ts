/*
 * Keeps the fullscreen state and the theme in one small JSON file each inside the given folder.
 * Loading and saving share two helpers that don't throw on file errors: a failed load yields
 * defaults, and a failed save is only logged.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { type Look, normalizeLook } from '#shared/account/look';
import { isRecord, type UnknownRecord } from '#shared/lib/records';
import { replaceFileSync } from '../files/write-file';

export interface WindowState {
  fullscreen: boolean;
}

const WINDOW_STATE = 'window-state';
const THEME_STATE = 'theme-state';

/** Returns an empty state if the file is missing or damaged, so that the application can always start. */
function load(dir: string, name: string): UnknownRecord {
  try {
    const state: unknown = JSON.parse(readFileSync(join(dir, `${name}.json`), 'utf8'));
    // JSON such as `null` parses without an error, but reading a field of it would throw in the
    // callers.
    return isRecord(state) ? state : {};
  } catch {
    return {};
  }
}

function save(dir: string, name: string, state: UnknownRecord): void {
  try {
    replaceFileSync(join(dir, `${name}.json`), JSON.stringify(state));
  } catch (error) {
    console.error(`${name} save failed:`, error);
  }
}

export function loadWindowState(dir: string): WindowState {
  // Anything but a stored `true`, such as a missing field or the text "true", means not
  // fullscreen.
  return { fullscreen: load(dir, WINDOW_STATE).fullscreen === true };
}

export function saveWindowState(dir: string, { fullscreen }: WindowState): void {
  save(dir, WINDOW_STATE, { fullscreen });
}

export function loadThemeState(dir: string): Look {
  return normalizeLook(load(dir, THEME_STATE).theme);
}

export function saveThemeState(dir: string, theme: Look): void {
  save(dir, THEME_STATE, { theme });
}
