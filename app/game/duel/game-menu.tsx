/*
 * Builds the in-game menu: the current turn, declaring a result, streamer controls, rules, the
 * encyclopedia and the way out. It draws nothing until the game and the player's own seat are
 * known.
 */
import { useOpenRulesPanel } from '../../content/rules/panel/rules-panel-store';
import { openBeside } from '../../core/device/open-beside';
import { DropdownMenu } from '../../core/kit/menus/dropdown-menu';
import { StreamerControls } from '../hud/streamer-controls';
import { useWayOut } from '../hud/use-way-out';
import { useGameStore } from '../session/game-store';
import { rulesTargetForHero } from './hero-rules';
import { useTurn } from './use-turn';
import './game-menu.css';

export function GameMenu() {
  const gameState = useGameStore((store) => store.gameState);
  // Read without subscribing. The subscription to `gameState` above brings the renders in which
  // `getMyPlayer` is called afresh.
  const { declareResult, getMyPlayer } = useGameStore.getState();
  const turn = useTurn();
  const openRules = useOpenRulesPanel();
  const { leave, question } = useWayOut();
  const me = getMyPlayer();
  // Must stay below the hooks, which have to run on every render.
  if (!gameState || !me) return null;
  const { isFinished, turnNumber, currentPhase } = gameState;
  // The result buttons go once the match is finished. `question`, which comes with `leave` from
  // `useWayOut`, is placed beside the dropdown, not among its items.
  return (
    <>
      <DropdownMenu label="Menu" trigger="Menu" triggerClassName="qlmr-btn" align="right">
        <p className="qlmr-game-menu__turn">
          Turn {turnNumber} — {turn.label} <small>{currentPhase.replaceAll('_', ' ')}</small>
        </p>
        {!isFinished && (
          <>
            <strong className="qlmr-game-menu__result">Declare Result</strong>
            <button type="button" role="menuitem" onClick={() => declareResult('win')}>
              I Won
            </button>
            <button type="button" role="menuitem" onClick={() => declareResult('loss')}>
              I Lost
            </button>
          </>
        )}
        <StreamerControls />
        <button
          type="button"
          role="menuitem"
          onClick={() => openRules(rulesTargetForHero(me.characterId ?? ''))}
        >
          Rules
        </button>
        <button type="button" role="menuitem" onClick={() => openBeside('/characters')}>
          Encyclopedia
        </button>
        <button type="button" role="menuitem" onClick={leave}>
          Leave Game
        </button>
      </DropdownMenu>
      {question}
    </>
  );
}
