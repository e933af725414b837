import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { errorText } from '#shared/api/refusal';

const FOLDER = join(import.meta.dirname, '..');

/** The arguments of a refusal, up to the end of the statement. */
const REFUSALS = /(?:\bRefusal|\brefuse\w*)\(([^;]*);|\berror: ([^;]*);/g;
/** An error name among them, such as 'screen_in_use', but not a value in a comparison or the code beside a sentence. */
const NAMES = /(?<![=!]== |['`], )'([a-z0-9]+(?:_[a-z0-9]+)+)'/g;

/** All error names that the service's sources refuse with. */
function namesInSources(): string[] {
  const files = readdirSync(FOLDER, { recursive: true, encoding: 'utf8' }).filter((file) =>
    /(?<!\.test)\.ts$/.test(file),
  );
  const names = files.flatMap((file) => {
    const refusals = [...readFileSync(join(FOLDER, file), 'utf8').matchAll(REFUSALS)];
    return refusals.flatMap(([refusal]) => [...refusal.matchAll(NAMES)].map(([, name = '']) => name));
  });
  return [...new Set(names)].sort();
}

test('every error name that the service sends has a sentence for players', () => {
  const names = namesInSources();
  expect(names).toContain('already_published');
  expect(names.filter((error) => errorText({ error }, '') === error)).toEqual([]);
});

test.each([
  [{ error: 'screen_in_use' }, 'Another tournament is on this screen right now.'],
  [{ error: 'Pick a date.' }, 'Pick a date.'],
  [{ error: 'not_heard_of' }, 'not_heard_of'],
  [{ code: 'MUTED' }, 'Try again.'],
  [{ error: ' ' }, 'Try again.'],
  ['<html>', 'Try again.'],
])('%j is told as "%s"', (body, text) => {
  expect(errorText(body, 'Try again.')).toBe(text);
});

test('a page can replace the sentence of an error name', () => {
  const words = { screen_in_use: 'Wait for the other one.' };
  expect(errorText({ error: 'screen_in_use' }, '', words)).toBe('Wait for the other one.');
});
