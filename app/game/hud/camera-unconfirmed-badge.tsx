/** Beside a player who hasn't confirmed that the camera shows all of their table. */
export function CameraUnconfirmedBadge() {
  return <span className="qlmr-badge qlmr-badge--gold">Camera areas not confirmed</span>;
}
