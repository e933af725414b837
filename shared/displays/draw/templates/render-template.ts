/*
 * Draws the area layouts that themes share. A table maps the area letters of each template to
 * functions with one common signature, and small adapters fit the clock, the QR code and the
 * ordinary blocks to it. Callers narrow a template with `isCommonTemplate` first; `renderTemplate`
 * then draws its areas in table order and hands them to the stage, with the head in front.
 */
import { type DrawContext, renderBlock } from '#shared/displays/draw/blocks';
import { areaHtml, renderHead, renderStage } from '#shared/displays/draw/stage';
import type { Display } from '#shared/displays/model/display-model';
import type { ScreenTemplate } from '#shared/displays/screen-choices';
import type { Markup } from '#shared/lib/markup';
import { TV_ADDRESS } from '#shared/links/origins';
import { bandHtml, monthWallHtml, plannerHtml } from './calendar';
import {
  agendaHtml,
  cardsHtml,
  featuredHtml,
  qrHtml,
  statsHtml,
  todayHtml,
  upNextHtml,
  weekByGameHtml,
} from './cards';
import { clockHtml } from './clock';

type DrawArea = (display: Display, context: DrawContext) => Markup;

const news: DrawArea = (display, context) =>
  renderBlock(display, ['announcement_feed', { size: 'sm' }], context);
const clock: DrawArea = (display, { now }) => clockHtml(display, now);
const qr: DrawArea = (display) => qrHtml(display, TV_ADDRESS);

/** The layouts that all themes share: area → its content, in the order in which portrait screens stack the areas. */
const TEMPLATES = {
  month: { a: clock, b: agendaHtml, c: monthWallHtml },
  planner: { a: plannerHtml, b: bandHtml, d: news },
  mosaic: {
    s: statsHtml,
    a: (display, context) => renderBlock(display, ['ad_playlist'], context),
    c: (display, context) => renderBlock(display, ['store_hours'], context),
    d: news,
    e: upNextHtml,
    f: qr,
  },
  dashboard: { a: clock, b: todayHtml, c: cardsHtml, d: weekByGameHtml, e: featuredHtml, f: qr },
} as const satisfies Partial<Record<ScreenTemplate, Record<string, DrawArea>>>;

/**
 * Derived from the table, so a new entry there extends both this type and the guard below.
 */
export type CommonTemplate = keyof typeof TEMPLATES;

/**
 * Looks at own keys only, so an inherited name such as "toString" doesn't count as a template.
 */
export function isCommonTemplate(template: ScreenTemplate): template is CommonTemplate {
  return Object.hasOwn(TEMPLATES, template);
}

export function renderTemplate(display: Display, template: CommonTemplate, context: DrawContext): string {
  // Object keys that aren't numbers keep the order in which they were written, which is what
  // preserves the stacking order of the table.
  const areas = Object.entries<DrawArea>(TEMPLATES[template]).map(([key, draw]) =>
    areaHtml(key, draw(display, context)),
  );
  return renderStage(display, { template, areas: [renderHead(display), ...areas] });
}
