/*
 * Turns a catalog slug into pairs of label and colour, and draws such pairs as a list.
 */
import { CARD_COLOR_IDENTITIES, identityLabel } from '#shared/cards/identities';
import { ownValue } from '#shared/lib/records';
import { gameTypeForTcgSlug } from '../catalog/tcg-slugs';
import './card-colour-legend.css';

interface LegendEntry {
  label: string;
  color: string;
}

/** The meanings of the frame colours of a game's cards. */
export function cardColourLegendEntries(slug: string): LegendEntry[] {
  const gameType = gameTypeForTcgSlug(slug);
  // An unknown slug gives the game type "", which has no colours here, so the result is an empty
  // list and not an error.
  const colors = ownValue<Readonly<Record<string, string>>>(CARD_COLOR_IDENTITIES, gameType) ?? {};
  return Object.entries(colors).map(([key, color]) => ({ label: identityLabel(gameType, key), color }));
}

export function CardColourLegend({ entries }: { entries: readonly LegendEntry[] }) {
  // Without entries no empty, labelled list is left on the page. Labels serve as keys below, so
  // they must differ.
  if (entries.length === 0) return null;
  return (
    <ul className="qlmr-card-legend" aria-label="Card colour legend">
      {entries.map(({ label, color }) => (
        <li key={label}>
          <span style={{ background: color }} />
          {label}
        </li>
      ))}
    </ul>
  );
}
