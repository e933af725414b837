/*
 * Renders components to static HTML to check that the number 0 counts as content. The expected
 * strings include the wrapping element, since a plain `0 && …` in JSX would print a bare 0.
 */
import { renderToStaticMarkup } from 'react-dom/server';
import { expect, test } from 'vitest';
import { ListRow } from './cards/list-row';
import { InfoTile } from './tiles/info-tile';

test('a 0 is rendered like any other content', () => {
  const row = renderToStaticMarkup(<ListRow title="Cards" meta={0} right={0} />);
  expect(row).toContain('<div class="qlmr-listrow__org">0</div>');
  expect(row).toContain('<div class="qlmr-listrow__right">0</div>');
  const tile = renderToStaticMarkup(<InfoTile value={0} label="Wins" subLabel={0} />);
  expect(tile).toContain('<p class="qlmr-info__sub">0</p>');
});
