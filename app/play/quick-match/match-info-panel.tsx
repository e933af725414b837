/*
 * Turns the settings of a quick match into fact tiles in a read-only panel. The tier and the style
 * lead to a match config, the config is summarised as rows, and the start rule is merged into
 * them. The panel renders these rows below a line about the tier.
 */
import type { GameType } from '#shared/games/game-types';
import { type DtSummaryStyle, quickMatchSummaryRows } from '#shared/lobby/format-summary';
import { startFromDeckLabel, withStartFact } from '#shared/lobby/setting-texts';
import { LOBBY_TIERS, type LobbyTierId } from '#shared/lobby/tiers';
import { Panel } from '../../core/kit/layout/panel';
import { MatchTypeBadge } from '../lobbies/match-type-badge';
import { FactTiles } from '../match-setup/fact-tiles';
import { DT_STYLE_TIER_STYLES, matchConfig } from './quick-match-rules';

interface MatchInfoProps {
  gameType: GameType;
  formatId: string;
  dtStyle?: DtSummaryStyle | undefined;
  tier: LobbyTierId;
}

/**
 * A given `dtStyle` decides the style through `DT_STYLE_TIER_STYLES`, and the tier's own card
 * style is ignored. Without it, `ranked` gives `bring3ban1` and another tier gives `select`.
 */
export function matchFacts({ gameType, formatId, dtStyle, tier }: MatchInfoProps) {
  const cardStyle = tier === 'ranked' ? 'bring3ban1' : 'select';
  const config = matchConfig(tier, gameType, formatId, dtStyle ? DT_STYLE_TIER_STYLES[dtStyle] : cardStyle);
  const facts = quickMatchSummaryRows(gameType, config, dtStyle ? { dtStyle } : null);
  return withStartFact(facts, startFromDeckLabel(tier, gameType, formatId));
}

/** The rules of a quick match. */
export function MatchInfoPanel({ step, ...match }: MatchInfoProps & { step: number }) {
  const facts = matchFacts(match);
  // Without facts the whole panel is left out, so no heading stands above an empty list.
  if (facts.length === 0) return null;
  return (
    <Panel
      step={step}
      accent="arena"
      title="Match Info"
      eyebrow="Standard rules, read-only"
      helper="Quick Match always uses the format standard."
    >
      <p className="qlmr-queue__start">
        <MatchTypeBadge tier={match.tier} /> {LOBBY_TIERS[match.tier].summary}
      </p>
      <FactTiles facts={facts} showsHints />
    </Panel>
  );
}
