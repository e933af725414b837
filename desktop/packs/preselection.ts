/*
 * Reads and deletes the installer's list of chosen packs. Neither function rejects, so a missing,
 * damaged or locked file can't stop the caller.
 */
import { readFile, rm } from 'node:fs/promises';
import { isRecord } from '#shared/lib/records';

const isPackName = (item: unknown): item is string => typeof item === 'string' && item !== '';

/** Reads the file in which the installer has stored the packs that the user chose. */
export async function readPreselection(file: string): Promise<string[]> {
  // A file that can't be read counts as an empty list and stays on disk. Only one whose text isn't
  // valid JSON is deleted below.
  const text = await readFile(file, 'utf8').catch(() => null);
  if (text === null) return [];
  try {
    const preselection: unknown = JSON.parse(text);
    return isRecord(preselection) && Array.isArray(preselection.packs)
      ? preselection.packs.filter(isPackName)
      : [];
  } catch (error) {
    console.error('preselected-packs.json unreadable — clearing it:', error);
    await rm(file, { force: true }).catch(() => {});
    return [];
  }
}

export async function clearPreselection(file: string): Promise<void> {
  try {
    await rm(file, { force: true });
  } catch (error) {
    console.error('could not remove preselected-packs.json:', error);
  }
}
