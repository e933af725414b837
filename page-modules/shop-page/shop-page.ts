import { render } from '#modules/shop-page/page/render';
import { bind, hydrate } from './bind';
import { cardOfAny } from './card';
import { emptyState } from './empty-state';
import { helpers } from './helpers';
import { gameName } from './installed';
import './shop-page.css';

/** Shops as players see them, in markup that every surface shows alike. */
export const shopPage = {
  render,
  card: cardOfAny,
  emptyState,
  bind,
  hydrate,
  gameName,
  helpers,
};

declare module '#modules/kit/frame/libraries' {
  interface Libraries {
    shopPage: typeof shopPage;
  }
}
