import { PHYSICAL_GAME_NOTICE } from '#shared/account/legal';
import { classNames } from '../class-names';
import { LineIcon } from '../icons/line-icon';
import './physical-game-notice.css';

export function PhysicalGameNotice({ className }: { className?: string }) {
  return (
    <div className={classNames('qlmr-notice', className)} role="note">
      <LineIcon>
        <path d="M12 3.5 22 20.5H2ZM12 10v4.5M12 17.4v.1" />
      </LineIcon>
      <p>{PHYSICAL_GAME_NOTICE}</p>
    </div>
  );
}
