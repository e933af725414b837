/*
 * Draws a toggle button whose pressed state comes wholly from active; a click only calls onToggle,
 * so the parent has to flip active before the tile changes.
 */
import { SHOP_OWNER_TILE_SUB, SHOP_OWNER_TILE_TITLE } from '#shared/account/signup-choices';
import { ShellIcon } from '../../../core/kit/icons/shell-icon';
import './shop-owner-tile.css';

interface ShopOwnerTileProps {
  active: boolean;
  onToggle: () => void;
}

export function ShopOwnerTile({ active, onToggle }: ShopOwnerTileProps) {
  return (
    <button type="button" className="qlmr-shop-owner" aria-pressed={active} onClick={onToggle}>
      <ShellIcon name="store" size={28} />
      <span className="qlmr-shop-owner__title">{SHOP_OWNER_TILE_TITLE}</span>
      <span className="qlmr-shop-owner__sub">{SHOP_OWNER_TILE_SUB}</span>
    </button>
  );
}
