/*
 * Checks that the copy functions return whether the text was copied and leave the matching toast.
 * The clipboard is a stub, while the toast store is the real one, so its list is emptied before
 * each test.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { useToastStore } from '../toasts/toast-store';
import { copyLobbyCode, copyShareLink } from './copy-with-toast';

const writeText = vi.fn(async (_text: string) => {});

beforeEach(() => {
  writeText.mockClear();
  vi.stubGlobal('navigator', { clipboard: { writeText } });
  useToastStore.setState({ toasts: [] });
});

const toasts = () => useToastStore.getState().toasts.map(({ title, tone }) => [title, tone]);

test('a lobby code is copied in upper case', async () => {
  expect(await copyLobbyCode('ab12')).toBe(true);
  expect(writeText).toHaveBeenCalledWith('AB12');
  expect(toasts()).toEqual([['Code copied', 'success']]);
});

test('a share link of an unknown kind shows an error and leaves the clipboard alone', async () => {
  expect(await copyShareLink('lobby', 'X')).toBe(false);
  expect(writeText).not.toHaveBeenCalled();
  expect(toasts()).toEqual([['Could not copy the link', 'error']]);
});

test('without access to the clipboard the text is copied from a temporary text field', async () => {
  // `mockClear` forgets the calls but keeps this implementation, so tests that count on a working
  // clipboard belong above this one.
  writeText.mockRejectedValue(new Error('denied'));
  const copied: (string | undefined)[] = [];
  document.execCommand = () => {
    copied.push(document.querySelector('textarea')?.value);
    return true;
  };
  expect(await copyLobbyCode('ab12')).toBe(true);

  document.execCommand = () => {
    throw new Error('not supported');
  };
  expect(await copyLobbyCode('ab12')).toBe(false);
  // There is one entry, as the second `execCommand` throws before it notes anything. The text
  // field must be gone even after that throw.
  expect(copied).toEqual(['AB12']);
  expect(document.querySelector('textarea')).toBeNull();
});
