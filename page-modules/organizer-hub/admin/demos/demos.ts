/*
 * Joins the build form and the list of live demos into one section. The host's rules are checked
 * again at each draw, and without them a notice replaces both parts.
 */
import { panel } from '#modules/kit/pieces/panel';
import type { Section, Visit } from '#modules/organizer-hub/hub';
import { html } from '#shared/lib/markup';
import { builderEvents, drawBuilder, leaveBuilder, UNAVAILABLE } from './demo-builder';
import { demoRules } from './demo-presets';
import { drawDemos, loadDemos, myDemosEvents } from './my-demos';
import './demos.css';

/** Creates tournaments filled with bots, to show them to shops. */
export const demos: Section<Visit> = {
  draw: (visit) =>
    demoRules()
      ? html`
    ${panel({ title: 'Build a demo' }, drawBuilder(visit))}
    ${panel(
      { title: 'My live demos', padding: 'none' },
      html`
        <p class="qlmr-oh-hint">Only demos you built show here. You can have 5 at a time.</p>
        ${drawDemos(visit)}`,
    )}`
      : panel({}, UNAVAILABLE),
  on: [builderEvents, myDemosEvents],
  // Without rules no list is drawn, so there is nothing to request.
  load: (visit) => demoRules() && loadDemos(visit),
  leave: leaveBuilder,
};
