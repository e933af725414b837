/*
 * Renders `ListRow` and `PromoCard` to static markup to check which values become links and which
 * become pictures.
 */
import { renderToStaticMarkup } from 'react-dom/server';
import { MemoryRouter } from 'react-router';
import { expect, test } from 'vitest';
import { ListRow } from './list-row';
import { PromoCard } from './promo-card';

test.each([
  ['/events', true],
  ['//events.example', false],
  ['https://events.example', false],
])('%s is rendered as a link: %j', (to, isLink) => {
  const markup = renderToStaticMarkup(
    <MemoryRouter>
      <ListRow title="Events" to={to} />
      <PromoCard title="Events" cta={{ to, label: 'Open' }} />
    </MemoryRouter>,
  );
  // Each of the two components contributes one link. Without a match `match` returns null, which
  // counts as 0.
  expect(markup.match(/<a /g)?.length ?? 0).toBe(isLink ? 2 : 0);
});

// In the second case the text block directly follows the opening tag of the row, so no `img` was
// rendered.
test.each([
  ['https://pictures.example/a b.png', 'src="https://pictures.example/a%20b.png"'],
  ['data:image/png;base64,AA', '<div class="qlmr-listrow"><div class="qlmr-listrow__meta">'],
])('the picture %s is rendered as %s', (thumb, markup) => {
  expect(renderToStaticMarkup(<ListRow title="Events" thumb={thumb} />)).toContain(markup);
});
