import { useMemo, useState } from 'react';
import { useShallow } from 'zustand/react/shallow';
import { shuffled } from '#shared/lib/lists';
import { RANDOM_DRAFT_MIN_HEROES, RANDOM_DRAFT_OFFER } from '#shared/lobby/draft-modes';
import { useHeroContentStore } from '../../../content/heroes/hero-content-store';
import { useProfileStore } from '../../../core/profile/profile-store';
import { type PickableHero, savedHeroes, useHeroList } from '../../roster/heroes';

interface Offer {
  /** The heroes from which the choices were drawn. */
  pool: readonly PickableHero[];
  choices: readonly PickableHero[];
  chosen: string | null;
}

export interface RandomHeroes extends Offer {
  choose(slug: string): void;
  reroll(): void;
}

/** Random heroes from the player's collection. Empty if the lobby uses another selection mode. */
export function useRandomHeroes(isRandom: boolean): RandomHeroes {
  // `useShallow`: a reloaded profile with the same heroes must not draw new choices.
  const collection = useProfileStore(useShallow(savedHeroes));
  const isRosterLoaded = useHeroContentStore((store) => store.isRosterLoaded);
  const heroes = useHeroList();
  const pool = useMemo(() => {
    if (!isRandom || !isRosterLoaded || collection.length < RANDOM_DRAFT_MIN_HEROES) return [];
    return heroes.filter(({ slug }) => collection.includes(slug));
  }, [isRandom, isRosterLoaded, collection, heroes]);

  const [offer, setOffer] = useState(() => draw(pool));
  if (offer.pool !== pool) setOffer(draw(pool));
  return {
    ...offer,
    choose: (chosen) => setOffer({ ...offer, chosen }),
    reroll: () => setOffer(draw(pool)),
  };
}

function draw(pool: readonly PickableHero[]): Offer {
  return { pool, choices: shuffled(pool).slice(0, RANDOM_DRAFT_OFFER), chosen: null };
}
