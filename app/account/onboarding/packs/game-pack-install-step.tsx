import { useEffect, useEffectEvent, useState } from 'react';
import { type GamePickState, SHOP_OWNER_PICK, toggleGamePick } from '#shared/account/signup-choices';
import { unionLists } from '#shared/lib/lists';
import { usePackStore } from '../../../content/packs/pack-store';
import { PackOffer } from './pack-offer';
import { ShopOwnerTile } from './shop-owner-tile';
import './game-pack-install-step.css';

/** The selected packs, by id. */
type PackChoice = GamePickState<string>;

interface GamePackInstallStepProps {
  /** Called with the games of the selected packs, without duplicates. */
  onSelectionChange: (gameTypes: string[]) => void;
  /** If missing, the player isn't asked whether they only run a shop. */
  onShopOwnerChange?: (shopOwnerOnly: boolean) => void;
  onPackIdsChange: (packIds: readonly string[]) => void;
  initialSelectedPackIds?: readonly string[];
  initialShopOwnerOnly?: boolean;
}

export function GamePackInstallStep({
  onSelectionChange,
  onShopOwnerChange,
  onPackIdsChange,
  initialSelectedPackIds = [],
  initialShopOwnerOnly = false,
}: GamePackInstallStepProps) {
  const catalog = usePackStore((store) => store.catalog);
  const preselectedIds = usePackStore((store) => store.preselectedIds);
  const [choice, setChoice] = useState<PackChoice>({
    games: initialSelectedPackIds,
    shopOwnerOnly: initialShopOwnerOnly,
  });
  const toggle = (pick: string) => setChoice(toggleGamePick(choice, pick));

  useEffect(() => setChoice((now) => withPreselection(now, preselectedIds)), [preselectedIds]);

  const report = useEffectEvent(({ games, shopOwnerOnly }: PackChoice, packs: typeof catalog) => {
    onPackIdsChange(games);
    onShopOwnerChange?.(shopOwnerOnly);
    const selected = packs.filter(({ id }) => games.includes(id));
    onSelectionChange([...new Set(selected.map(({ gameType }) => gameType))]);
  });
  useEffect(() => report(choice, catalog), [choice, catalog]);

  return (
    <div className="qlmr-packs">
      {onShopOwnerChange && (
        <ShopOwnerTile active={choice.shopOwnerOnly} onToggle={() => toggle(SHOP_OWNER_PICK)} />
      )}
      <PackOffer selectedIds={choice.games} onToggle={toggle} />
    </div>
  );
}

/** Adds the packs that were selected in the installer, unless the player has said that they only run a shop. */
function withPreselection(choice: PackChoice, packIds: readonly string[]): PackChoice {
  if (choice.shopOwnerOnly || packIds.length === 0) return choice;
  return { ...choice, games: unionLists(choice.games, packIds) };
}
