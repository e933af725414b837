import { render } from '#modules/shop-page/page/render';
import { bind, hydrate } from './bind';
import { cardOfAny } from './card';
import { emptyState } from './empty-state';
import { helpers } from './helpers';
import { gameName } from './installed';
import './shop-page.css';

/** The public page and cards of shops, as markup for all hosts. */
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
