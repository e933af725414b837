/*
 * Draws a small button that leads back to the list of local shops.
 */
import { GoButton } from '../core/kit/buttons/go-button';
import './back-to-shops.css';

export function BackToShops() {
  return (
    <GoButton className="qlmr-btn qlmr-btn--ghost qlmr-btn--sm qlmr-back-to-shops" to="/local-shops">
      ← Shops
    </GoButton>
  );
}
