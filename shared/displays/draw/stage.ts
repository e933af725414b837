import type { Display } from '#shared/displays/model/display-model';
import type { ScreenTemplate } from '#shared/displays/screen-choices';
import { classNames } from '#shared/lib/class-names';
import { html, type Markup } from '#shared/lib/markup';

/** The size of the canvas in pixels. It is scaled to the TV or preview. */
const STAGE_SIZE = { landscape: [1600, 900], portrait: [900, 1600] } as const;

/** Longer messages get a smaller font, or they would be cut off. */
const SHORT_MESSAGE_MAX = 75;

interface Stage {
  template: ScreenTemplate | 'takeover' | 'break';
  areas: unknown;
  classes?: string;
  /** Content above the areas. */
  extra?: unknown;
}

export function renderStage(display: Display, { template, areas, classes, extra }: Stage): string {
  const { theme, orientation, textSize, shop, message } = display;
  const [width, height] = STAGE_SIZE[orientation];
  const stage = classNames(
    'sd-stage',
    `sd-th-${theme}`,
    `sd-o-${orientation}`,
    `sd-ts-${textSize}`,
    shop.bannerUrl && 'sd-has-banner',
    classes,
  );
  return html`<div class="${stage}" data-w="${width}" data-h="${height}">${
    shop.bannerUrl &&
    html`<div class="sd-bn"><img class="sd-banner" src="${shop.bannerUrl}" alt="" data-fb-hide></div>`
  }<div class="sd-grid sd-t-${template}">${areas}</div>${extra}${
    message &&
    html`<div class="${classNames('sd-msg', message.length > SHORT_MESSAGE_MAX && 'sd-long')}"><span class="sd-msg-t">${message}</span></div>`
  }</div>`.toString();
}

export function areaHtml(key: string, content: unknown): Markup {
  return html`<div class="sd-ar sd-ar-${key}">${content}</div>`;
}

/** The header with the shop's name. It also shows the state of a tournament if there is no other place for it. */
export function renderHead({ shop }: Display, status?: Markup): Markup {
  const badge = shop.logoUrl
    ? html`<span class="sd-badge sd-has-logo"><img class="sd-logo" src="${shop.logoUrl}" alt="${shop.name}" data-fb-closest=".sd-badge" data-fb-add-class="sd-logo-fail" data-fb-text="${shop.initials}"></span>`
    : html`<span class="sd-badge">${shop.initials}</span>`;
  return areaHtml(
    'head',
    html`<div class="sd-head">${badge}<span class="sd-hd-txt"><span class="sd-nm">${shop.name}</span>${
      shop.tagline && html`<span class="sd-tag">${shop.tagline}</span>`
    }</span>${shop.open && html`<span class="sd-open">${shop.open}</span>`}</div>${
      status && html`<div class="sd-br-stat">${status}</div>`
    }`,
  );
}
