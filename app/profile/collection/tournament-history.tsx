/*
 * Draws a player's past tournaments as a panel: a notice when there are none, otherwise a
 * scrollable list with placement, hero, name, size, record and day. It holds no state and makes no
 * request, so the caller has to supply the finished entries.
 */
import type { PlayerTournamentEntry } from '#shared/api/stats';
import { localDayText } from '#shared/lib/dates';
import { countText } from '#shared/lib/texts';
import { HeroPortrait } from '../../content/heroes/portraits/hero-portrait';
import { Panel } from '../../core/kit/layout/panel';
import { EmptyState } from '../../core/kit/notices/empty-state';
import { PlacementBadge } from '../pieces/placement-badge';
import './tournament-history.css';

/**
 * Nothing is sorted here, so the order of `entries` is the order on screen. An entry without
 * `characterSlug` gets no portrait, and the Unrated badge stands beside the online or in-person
 * one instead of replacing it. The `time` element keeps the raw `endedAt` for machines, while the
 * reader sees the local day.
 */
export function TournamentHistory({ entries }: { entries: readonly PlayerTournamentEntry[] }) {
  return (
    <Panel title="Tournament History" accent="colosseum">
      {entries.length === 0 ? (
        <EmptyState>No tournament results yet.</EmptyState>
      ) : (
        // biome-ignore lint/a11y/noNoninteractiveTabindex: it scrolls, so keyboard users must be able to focus it.
        <ul className="qlmr-past-tournaments" tabIndex={0}>
          {entries.map((entry, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: two tournaments can have the same name and no id.
            <li key={index}>
              <PlacementBadge placement={entry.placement} />
              {entry.characterSlug && (
                <span className="qlmr-past-tournaments__hero">
                  <HeroPortrait slug={entry.characterSlug} name="" />
                </span>
              )}
              <div>
                <p>
                  <b>{entry.tournamentName}</b>{' '}
                  <span className="qlmr-badge">{entry.system === 'online' ? 'Online' : 'In-Person'}</span>{' '}
                  {entry.unrated && <span className="qlmr-badge">Unrated</span>}
                </p>
                <small>
                  of {countText(entry.playersCount, 'player')} · {entry.wins}W-{entry.losses}L
                </small>
              </div>
              <time dateTime={entry.endedAt}>{localDayText(entry.endedAt, 'short')}</time>
            </li>
          ))}
        </ul>
      )}
    </Panel>
  );
}
