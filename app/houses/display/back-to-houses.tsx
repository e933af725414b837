/*
 * Links to the 'houses' tab of the social page, with a text that callers can replace by passing
 * another plain string as the child.
 */
import { GoButton } from '../../core/kit/buttons/go-button';
import { socialHref } from '../../social/social-routes';
import './back-to-houses.css';

/** A button that leads to the player's Houses. */
export function BackToHouses({ children = '← Houses' }: { children?: string }) {
  return (
    <GoButton
      className="qlmr-btn qlmr-btn--ghost qlmr-btn--sm qlmr-back-to-houses"
      to={socialHref({ tab: 'houses' })}
    >
      {children}
    </GoButton>
  );
}
