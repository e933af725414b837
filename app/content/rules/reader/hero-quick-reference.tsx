/*
 * Turns the rulebook's hero index into buttons that open each hero's encyclopedia page, labelled
 * with titles made from the slugs. A missing or empty index renders nothing.
 */
import { GoButton } from '../../../core/kit/buttons/go-button';

/** "vampire-lord" → "Vampire Lord". */
export function slugTitle(slug: string): string {
  // Only a character at the start or after white space is raised, so "king's-guard" becomes
  // "King's Guard". A plain word boundary would also raise the "s" after the apostrophe.
  return slug.replaceAll('-', ' ').replace(/(?<!\S)\S/g, (letter) => letter.toUpperCase());
}

/** Links to the heroes listed in the rulebook. */
export function HeroQuickReference({ heroIndex = {} }: { heroIndex?: Readonly<Record<string, string>> }) {
  const heroes = Object.entries(heroIndex);
  if (heroes.length === 0) return null;
  return (
    <div className="qlmr-rules-pane__heroes">
      <h3>Hero Quick Reference</h3>
      <p>Jump to any hero's encyclopedia page for abilities, dice faces, and strategy.</p>
      <ul>
        {heroes.map(([key, slug]) => (
          <li key={key}>
            <GoButton
              className="qlmr-btn qlmr-btn--sm"
              title={slugTitle(slug)}
              to={`/encyclopedia?character=${encodeURIComponent(slug)}`}
            >
              {slugTitle(slug)}
            </GoButton>
          </li>
        ))}
      </ul>
    </div>
  );
}
