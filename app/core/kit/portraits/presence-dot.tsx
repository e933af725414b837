/*
 * Renders the online state as an image, named by its label and tooltip.
 */
import '#modules/kit/pieces/presence-dot.css';

export function PresenceDot({ isOnline }: { isOnline: boolean }) {
  const state = isOnline ? 'Online' : 'Offline';
  return (
    <span className="qlmr-presence" data-online={isOnline} role="img" aria-label={state} title={state} />
  );
}
