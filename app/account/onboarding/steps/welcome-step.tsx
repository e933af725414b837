/*
 * Greets the player and says what is needed to play online. The game names are looked up for each
 * entry of ONLINE_GAME_TYPES, so the list follows that constant, whereas the number in the heading
 * above it is fixed text that has to be kept in line by hand. The badges get no click handler,
 * since the games are picked on the next step.
 */
import { useLogoUrl } from '../../../content/assets/use-logo-url';
import { ONLINE_GAME_TYPES } from '../../../content/games/game-lists';
import { GAME_SHORT_NAMES } from '../../../content/games/game-names';
import { TicketButton } from '../../../core/kit/buttons/ticket-button';
import { PhysicalGameNotice } from '../../../core/kit/notices/physical-game-notice';
import { useAuthStore } from '../../../core/session/auth-store';
import { HintBox } from './hint-box';
import { CAMERA_ICON } from './topic-icons';
import './welcome-step.css';

export function WelcomeStep() {
  // Selects just the name, so other changes in the auth store don't render the step again. Without
  // a name, the greeting is left out.
  const displayName = useAuthStore((store) => store.displayName);
  return (
    <div className="qlmr-welcome">
      <h1 className="qlmr-welcome__logo">
        <img src={useLogoUrl()} alt="Quillmoor" />
      </h1>
      <div>
        {displayName && <p className="qlmr-welcome__greeting">Good to have you, {displayName}</p>}
        <p>Play tabletop games online with other players using your physical game and a webcam.</p>
      </div>
      <PhysicalGameNotice />
      <section className="qlmr-welcome__games">
        <h2>Eight Games, One Table</h2>
        <ul>
          {ONLINE_GAME_TYPES.map((gameType) => (
            <li key={gameType}>
              <TicketButton variant="outline" tone="teal">
                {GAME_SHORT_NAMES[gameType]}
              </TicketButton>
            </li>
          ))}
        </ul>
        <p>Pick which game packs to install on the next step.</p>
      </section>
      <HintBox icon={CAMERA_ICON} title="REQUIRED: Webcam + Microphone">
        A webcam and microphone are <strong>required</strong> to play online. Your opponent needs to see your
        game board and hear you during play.
      </HintBox>
    </div>
  );
}
