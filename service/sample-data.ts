import type { SampleDataNotice } from '#shared/api/sample-data';
import { html } from '#shared/lib/markup';
import type { Ground } from './core/family';
import { page } from './core/page';

/** The notice in the client, and the explanation on its help page, that all data is made up. */
export function sampleData({ http }: Ground) {
  http.get('/api/sample-data/notice', (c) =>
    c.json<SampleDataNotice>({
      active: true,
      message: 'Everything here is made up. E-mails appear in the terminal.',
    }),
  );

  // Links that players copy in the client point here.
  http.get('/', (c) =>
    c.html(
      page(
        'A place in Quillmoor',
        html`<p>The online service leads from here into the client. This is the local one: look for the place there yourself.</p>`,
      ),
    ),
  );

  http.get('/help', (c) =>
    c.html(
      page(
        'Help',
        html`<h2 id="sample-data">Sample data</h2>
          <p>
            The local service keeps everything in memory. It starts with the same made-up players, shops and
            events each time, and forgets what you did when it ends.
          </p>
          <h2 id="stores">Stores</h2>
          <p>
            A browser becomes a TV of a shop when it opens <a href="/tv">/tv</a>. No money can be paid here:
            the pages of the payment provider are missing, and shops in every state of their billing are
            there to look at instead.
          </p>`,
      ),
    ),
  );
}
