/*
 * Checks when a card is shown as a picture and when it falls back to rendered text.
 */
import { expect, test } from 'vitest';
import { cardFaceFor } from './card-picture';

const IMAGE = 'https://cards.scryfall.io/normal/front/1/2/12.jpg?1';

const card = (scryfallImage?: string) => ({ id: 'c', name: 'A card', set: 'S', image: '', scryfallImage });

test.each([
  ['mtg', IMAGE, 'image'],
  ['lorcana', IMAGE, 'text'],
  ['mtg', undefined, 'text'],
  ['mtg', `${IMAGE} `, 'text'],
  ['mtg', `${IMAGE}"`, 'text'],
  ['mtg', 'https://cards.scryfall.io\\@evil.example/1.jpg', 'text'],
  ['mtg', 'https://cards.scryfall.io.evil.example/1.jpg', 'text'],
  ['mtg', 'http://cards.scryfall.io/1.jpg', 'text'],
])('a %s card with the picture %j is shown as: %s', (slug, url, kind) => {
  // A picture's URL must come through unchanged. For text just the kind is compared, so the
  // placeholder's colours can change without breaking these rows.
  expect(cardFaceFor(slug, card(url))).toMatchObject(kind === 'image' ? { kind, src: url } : { kind });
});
