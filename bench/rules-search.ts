/*
 * Measures the longest frame while a player types a search into a large generated rulebook. The
 * setup publishes the rulebook and opens its page once. Each round then clears the search, starts
 * a watcher, types a word and waits for its highlighted match.
 */
import type { RulesDocument } from '#shared/api/rules';
import { install } from '../e2e/application';
import { follow, signIn } from '../e2e/pages';
import { rules } from '../service/content/rules/rules';
import { watchFrames } from './frames';
import type { Measurement } from './measurement';

const SECTIONS = 1000;
const CHAPTERS = 20;

const WORDS =
  'creature spell land combat damage card turn player attack block draw discard counter target'.split(' ');

/** Each section contains many of the words: the first letters of a search find all sections, and further ones fewer. */
function largeRulebook(): RulesDocument {
  const sections = Array.from({ length: SECTIONS }, (_, n) => {
    // Steps through the 14 words by 3, which shares no factor with 14, so 16 steps reach each word
    // at least once. Section 1 starts its first sentence at 7: "player draw target land". The text
    // depends on the indexes alone and is the same in each run.
    const sentence = (at: number) =>
      Array.from({ length: 16 }, (_, word) => WORDS[(n * 7 + at * 5 + word * 3) % WORDS.length]).join(' ');
    const paragraphs = Array.from({ length: 5 }, (_, at) => sentence(at));
    return {
      id: `section-${n}`,
      chapterId: `chapter-${n % CHAPTERS}`,
      title: `${n}. About the ${WORDS[n % WORDS.length]}`,
      depth: 0,
      searchText: paragraphs.join(' '),
      bodyHtml: paragraphs.map((text) => `<p>${text}, see <a href="#section-1">the first</a>.</p>`).join(''),
    };
  });
  // The ids must match the `chapterId` of the sections: section 41 belongs to `chapter-1`, and
  // each chapter gets 50 sections.
  const chapters = Array.from({ length: CHAPTERS }, (_, n) => ({
    id: `chapter-${n}`,
    title: `Chapter ${n}`,
  }));
  return { schema: 2, name: 'A long game', chapters, sections };
}

export const rulesSearch: Measurement = {
  name: `Typing a search into a rulebook of ${SECTIONS} sections`,
  aims: { 'longest frame': { atMost: 50, unit: 'ms' } },

  async prepare(service) {
    service.use(rules).publish('RIFTBOUND', largeRulebook());
    const { page } = await install(service.origin).start();
    await signIn(page, 'JuniperVale');
    await follow(page, '/rules?game=RIFTBOUND');
    const search = page.getByRole('searchbox', { name: 'Search rules' });

    return async () => {
      await search.fill('');
      // The old results have to be gone before the watcher starts, or their removal would count as
      // part of the typing.
      await page.getByText(/sections? found/).waitFor({ state: 'detached' });
      const longestFrame = await watchFrames(page);
      // Typed key by key, so that the page has to handle eight changes of the text instead of one.
      await search.pressSequentially('creature', { delay: 60 });
      await page.locator('mark', { hasText: 'creature' }).first().waitFor();
      return { 'longest frame': await longestFrame() };
    };
  },
};
