/**
 * Lists fixed advice on camera position, lighting and sound. It takes no props and reads no store,
 * so the text stays the same whichever camera, profile or tab is active.
 */
export function SetupTips() {
  return (
    <ul className="qlmr-camera-page__tips">
      <li>
        Position the camera <strong>26+ inches</strong> above your play area.
      </li>
      <li>
        Your <strong>full board</strong> should be visible: board, dice tray, status effects, draw/discard
        pile.
      </li>
      <li>
        Use <strong>even lighting</strong> — avoid harsh shadows on the board.
      </li>
      <li>
        The <strong>cyan border</strong> shows the full feed your opponent sees.
      </li>
      <li>
        <strong>A microphone is required</strong> for all online play.
      </li>
    </ul>
  );
}
