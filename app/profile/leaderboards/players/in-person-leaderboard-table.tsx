/*
 * Lists the in-person results of a game, or a notice if there are none. Each row goes through
 * `BoardLine`, with the region and the match counts as details, the rating as the figure, and the
 * most used characters at the end. `TopPicks` decides by the game whether those characters appear
 * as text or as portraits.
 */
import type { InPersonLeaderboardRow } from '#shared/api/rankings';
import { hasFactions } from '#shared/factions/factions';
import type { GameType } from '#shared/games/game-types';
import { RATING_LABEL } from '#shared/games/rating';
import { TOP_HEROES_SHOWN } from '#shared/stats/leaderboard';
import { HeroPortrait } from '../../../content/heroes/portraits/hero-portrait';
import { NothingYet } from '../kit/nothing-yet';
import { BoardFigure, BoardLine } from './board-line';
import { ProfileWay } from './player-cell';

interface InPersonLeaderboardTableProps {
  game: GameType;
  rows: readonly InPersonLeaderboardRow[];
  myId: string | null;
}

export function InPersonLeaderboardTable({ game, rows, myId }: InPersonLeaderboardTableProps) {
  // The empty case returns early, so the note and the list never appear without rows.
  if (rows.length === 0) {
    return (
      <NothingYet title="No in-person results yet">
        Tracks Tournament: Local Play and confirmed Local Play results for linked accounts
      </NothingYet>
    );
  }
  return (
    <div>
      <p className="qlmr-ranking__note">
        In-person {RATING_LABEL} — Tournament: Local Play and confirmed Local Play results. Light capture
        (win/loss + hero).
      </p>
      <ol className="qlmr-ranking__lines has-picks">
        {rows.map((row) => (
          <BoardLine
            key={row.playerId}
            player={row}
            myId={myId}
            details={
              <small>{[row.region, inPersonBreakdownText(row.breakdown)].filter(Boolean).join(' · ')}</small>
            }
            figure={<BoardFigure value={row.skillRating} label={RATING_LABEL} />}
          >
            <ProfileWay playerId={row.playerId}>
              <TopPicks game={game} picks={row.topCharacters} />
            </ProfileWay>
          </BoardLine>
        ))}
      </ol>
    </div>
  );
}

/** The number of matches in tournaments and outside of them. */
function inPersonBreakdownText({ throneRoom, playNow }: InPersonLeaderboardRow['breakdown']): string {
  // A count of 0 becomes `false` and is filtered out. Counts of 4 and 0 give "4 tournament", while
  // 0 and 0 give an empty string. The caller filters that out too, so a region alone has no
  // separator after it.
  return [
    throneRoom.gamesPlayed !== 0 && `${throneRoom.gamesPlayed} tournament`,
    playNow.gamesPlayed !== 0 && `${playNow.gamesPlayed} play now`,
  ]
    .filter(Boolean)
    .join(' · ');
}

/**
 * Applies only to factions. Portraits have their own limit, `TOP_HEROES_SHOWN`.
 */
const FACTIONS_SHOWN = 3;

/** Factions are listed as text, because they have no pictures. */
function TopPicks({ game, picks }: { game: GameType; picks: InPersonLeaderboardRow['topCharacters'] }) {
  // Factions show this text directly, and portraits carry it as their tooltip. The tooltip is the
  // reason why the picks are wrapped in a `ProfileWay`.
  const textOf = ({ name, wins }: (typeof picks)[number]) => `${name} · ${wins}W`;
  if (hasFactions(game)) {
    return (
      <small className="qlmr-ranking__picks">{picks.slice(0, FACTIONS_SHOWN).map(textOf).join(', ')}</small>
    );
  }
  // The picks aren't sorted here, so cutting the list keeps those that come first in the data.
  return (
    <span className="qlmr-ranking__picks">
      {picks.slice(0, TOP_HEROES_SHOWN).map((pick) => (
        <span key={pick.slug} title={textOf(pick)}>
          <HeroPortrait slug={pick.slug} name={pick.name} />
        </span>
      ))}
    </span>
  );
}
