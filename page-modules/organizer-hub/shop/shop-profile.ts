/*
 * Draws the shop's profile form and pictures as one section of the hub, as far as the viewer's
 * permissions allow. `load` fills the state kept for the visit, `draw` turns it into an error, a
 * skeleton, a refusal or the content, and `unsaved` compares the draft with the loaded shop.
 */
import { outcome } from '#modules/kit/frame/changes';
import { pageEvents } from '#modules/kit/frame/page-events';
import { empty, failed, skeleton } from '#modules/kit/pieces/notices';
import { panel } from '#modules/kit/pieces/panel';
import { type Section, type ShopVisit, shopAllows } from '#modules/organizer-hub/hub';
import { html } from '#shared/lib/markup';
import { drawPhotos, photoEvents } from './photos';
import { loadShop, PROFILE, profile } from './profile';
import { drawForm, followWidgets, formEvents } from './profile-form';
import { isSameProfile, valuesOf } from './shop-form-values';
import './shop.css';

const on = pageEvents<ShopVisit>()({
  actions: { 'shop-retry': (_, visit) => loadShop(visit) },
});

/** The shop's public profile and pictures. */
export const shopProfile: Section = {
  draw(visit) {
    const { shop, error } = profile(visit);
    // Tested before the shop, so a failed reload hides even a shop that was loaded earlier, until
    // a retry clears the error.
    if (error) {
      return failed(html`<b>Could not load the shop</b><br>${error}`, on.action('shop-retry'), 'Try Again');
    }
    if (!shop) return skeleton({ height: '9rem', label: 'Loading the shop…' });
    // These permissions come from the loaded record, not from `visit.shop`.
    const [mayEdit, mayShow] = [shopAllows(shop, 'shop.edit'), shopAllows(shop, 'shop.media')];
    if (!mayEdit && !mayShow) {
      const refusal = "Your role can not edit this shop's profile. Ask an owner or manager.";
      return panel({ title: shop.name }, empty(refusal));
    }
    return html`
      ${outcome(visit, PROFILE)}
      ${mayEdit && drawForm(visit, shop)}
      ${mayShow && drawPhotos(visit, shop)}`;
  },
  on: [on, formEvents, photoEvents],
  unsaved(visit) {
    const { shop, draft } = profile(visit);
    // Compares values, not keystrokes: text that was typed and then restored doesn't hold the user
    // back. Before the shop is loaded, there is nothing to lose.
    const isSame = !shop || !draft || isSameProfile(draft, valuesOf(shop));
    return isSame ? null : 'Leave without saving? What you changed of the shop will be lost.';
  },
  load(visit) {
    followWidgets(visit.frame);
    return loadShop(visit);
  },
};
