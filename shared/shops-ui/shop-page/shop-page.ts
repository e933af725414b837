import { qlmrNamespace } from '#shared/lib/qlmr';
import { shopGameName } from '#shared/shops/shop-texts';
import { bind, hydrate } from './bind';
import { card } from './card';
import { emptyState } from './empty-state';
import './shop-page.css';

/** Shops as players see them, in markup that every surface shows alike. */
export const shopPage = { card, emptyState, bind, hydrate, gameName: shopGameName };

qlmrNamespace().shopPage = shopPage;
