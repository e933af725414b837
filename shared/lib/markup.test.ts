import { expect, test } from 'vitest';
import { esc, html, trustedMarkup, wordsOf } from './markup';

test('every inserted text is escaped, markup is not', () => {
  const name = `<img src=x onerror='a("&")'>`;
  const item = html`<li title="${name}">${name}</li>`;
  const escaped = '&lt;img src=x onerror=&#39;a(&quot;&amp;&quot;)&#39;&gt;';
  expect(String(item)).toBe(`<li title="${escaped}">${escaped}</li>`);
  expect(String(html`<ul>${[item, trustedMarkup('<hr>')]}</ul>`)).toBe(`<ul>${item}<hr></ul>`);
});

test('absent values insert nothing, and zero is a value', () => {
  expect(String(html`[${null}${undefined}${false}${0}]`)).toBe('[0]');
  expect(esc(null)).toBe('');
});

test('a control that is not pressed or open says so', () => {
  const isOpen = false;
  expect(String(html`<b aria-expanded="${isOpen}" title="${isOpen}">`)).toBe(
    '<b aria-expanded="false" title="">',
  );
});

test('line breaks between elements are left out, and those within texts and tags are not', () => {
  const markup = html`
    <p class="a"
      ${html`id="b"`}
      title="c">
      ${'Two'}
      <b>words</b> and
      more
    </p>
  `;
  expect(String(markup).replace(/\s+/g, ' ')).toBe(
    '<p class="a" id="b" title="c">Two<b>words</b> and more </p>',
  );
});

test('an attribute says in words what stands in markup', () => {
  const title = html`<svg><path d=""/></svg>A "good"
    <b>${'<Soup> & "bread"'}</b>`;
  expect(String(html`<p title="${wordsOf(title)}">`)).toBe(
    '<p title="A &quot;good&quot; &lt;Soup&gt; &amp; &quot;bread&quot;">',
  );
});
