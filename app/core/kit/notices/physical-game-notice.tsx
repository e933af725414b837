/*
 * Renders a fixed text from the shared legal module as a note with an alert icon; callers can only
 * add a class.
 */
import { PHYSICAL_GAME_NOTICE } from '#shared/account/legal';
import { classNames } from '#shared/lib/class-names';
import { Icon } from '../icons/icon';
import '#modules/kit/pieces/notice.css';

export function PhysicalGameNotice({ className }: { className?: string }) {
  return (
    <div className={classNames('qlmr-notice', className)} role="note">
      <Icon name="alert" />
      <p>{PHYSICAL_GAME_NOTICE}</p>
    </div>
  );
}
