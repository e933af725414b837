/*
 * Draws the wizard's steps for choosing a brand and a home screen. Both read the TV tables at each
 * drawing and change no state themselves: their buttons carry a key to `pairingEvents`, which
 * checks it and moves the wizard on.
 */
import { btn, pill } from '#modules/store-hub/kit/pieces';
import type { StoreVisit } from '#modules/store-hub/store-page';
import { html, type Markup } from '#shared/lib/markup';
import { pairingEvents } from './pairing-events';
import { supportPill, type TvBrand, type TvHomeScreen, tvTables } from './tv-tables';
import { currentStep, type DrawnStep, type PairWizardState } from './wizard';

export function brandStep(): DrawnStep {
  const { brands } = tvTables();
  // `tvTables` gives empty lists when it has nothing readable. The 'wz-skip' button then leads to
  // the code step without a brand.
  if (brands.length === 0) {
    return {
      title: 'What kind of TV is it?',
      content: html`<p class="qlmr-sh-mut">The TV list could not be loaded. You can still pair with the code.</p>`,
      next: btn('Continue', { kind: 'primary', on: html`${pairingEvents.action('wz-skip')} autofocus` }),
    };
  }
  const isDevice = ({ group }: TvBrand) => group === 'device';
  return {
    title: 'What kind of TV is it?',
    sub: 'Pick the brand on the front of the TV. We will show the steps that fit it.',
    content: html`
      ${drawBrands(
        'TV brands',
        brands.filter((brand) => !isDevice(brand)),
      )}
      ${drawBrands('Boxes and sticks', brands.filter(isDevice))}
      <div>${btn('Not Sure? Pick by Home Screen', { on: pairingEvents.action('wz-byhome') })}</div>`,
  };
}

/**
 * Gives false for an empty group, so that no heading stands without buttons.
 */
function drawBrands(heading: string, brands: readonly TvBrand[]): Markup | false {
  return (
    brands.length > 0 &&
    html`
      <h4>${heading}</h4>
      <div class="qlmr-sh-makes">
        ${brands.map(
          ({ key, name, support }) => html`
            <button type="button" class="qlmr-sh-make" data-key="${key}" autofocus${pairingEvents.action('wz-brand', { v: key })}>
              <b>${name}</b> ${drawSupport(support)}
            </button>`,
        )}
      </div>`
  );
}

function drawSupport(support: string): Markup {
  const { kind, label } = supportPill(support);
  return pill(kind, label);
}

export function homeStep(_: StoreVisit, wizard: PairWizardState): DrawnStep {
  // `step` keeps the brand even after a stick was plugged in; `isPlugged` decides below whether
  // the brand still matters.
  const { isPlugged, ...step } = currentStep(wizard);
  const { brands, homeScreens } = tvTables();
  // Undefined if the user came by 'wz-byhome', where the brand is null. `offered` treats that
  // differently from the null it gets for a plugged-in device.
  const brand = brands.find(({ key }) => key === step.brand);
  const texts = isPlugged
    ? { title: 'What is the stick or computer?', sub: 'Pick the one you plugged in.' }
    : {
        title: 'What shows when you turn the TV on?',
        sub: 'Look at the home screen. The picture that looks most like yours is the one to pick.',
      };
  return {
    ...texts,
    content: html`
      <div class="qlmr-sh-makes">
        ${offered(homeScreens, isPlugged ? null : brand).map(
          ({ key, name, support }) => html`
            <button type="button" class="qlmr-sh-make" data-key="${key}"${pairingEvents.action('wz-home', { v: key })}>
              ${drawHomeScreen(key)}
              <b>${name}</b>
              ${drawSupport(support)}
              ${!isPlugged && brand?.usually === key && pill('', 'Most common')}
            </button>`,
        )}
      </div>`,
  };
}

/** The home screens of a brand. `null` means a plugged-in device, which always has a browser. */
function offered(homeScreens: readonly TvHomeScreen[], brand: TvBrand | null | undefined): TvHomeScreen[] {
  if (brand === null) return homeScreens.filter(({ support }) => support !== 'needs_stick');
  // An unknown brand, or one without a list of its own, offers all home screens.
  const keys = brand?.homeScreens ?? homeScreens.map(({ key }) => key);
  // Keeps the order of the brand's keys, not that of the table: with ['tiles', 'old'], Tiles comes
  // first even if the table starts with 'old'. Keys that the table lacks are left out.
  return keys.flatMap((key) => homeScreens.find((homeScreen) => homeScreen.key === key) ?? []);
}

function drawHomeScreen(key: string): Markup {
  // The key becomes part of a class name, so one with other characters or over 24 of them is
  // replaced: 'tiles' stays, 'Tiles 2' becomes 'x'.
  const look = /^[a-z_]{1,24}$/.test(key) ? key : 'x';
  return html`<span class="qlmr-sh-sc-hs qlmr-sh-sc-hs--${look}" aria-hidden="true"><i></i><i></i><i></i><i></i></span>`;
}
