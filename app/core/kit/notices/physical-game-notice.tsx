import { PHYSICAL_GAME_NOTICE } from '#shared/vocabulary/legal';
import { classNames } from '../class-names';
import './physical-game-notice.css';

export function PhysicalGameNotice({ className }: { className?: string }) {
  return (
    <div className={classNames('qlmr-notice', className)} role="note">
      <svg viewBox="0 0 24 24" aria-hidden="true">
        <path d="M12 3.5 22 20.5H2Z M12 10v4.5 M12 17.4v.1" />
      </svg>
      <p>{PHYSICAL_GAME_NOTICE}</p>
    </div>
  );
}
