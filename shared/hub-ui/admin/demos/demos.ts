/*
 * Joins the demo builder and the list of the viewer's own live demos into one section: entering
 * loads the list, leaving calls on the builder, and the events of both are handed to the hub
 * together.
 */
import type { Section, Visit } from '#shared/hub-ui/hub';
import { html } from '#shared/lib/markup';
import { panel } from '#shared/ui/kit/panel';
import { builderEvents, drawBuilder, leaveBuilder } from './demo-builder';
import { drawDemos, loadDemos, myDemosEvents } from './my-demos';
import './demos.css';

/** Tournaments of bots, to show a shop what one is like. */
export const demos: Section<Visit> = {
  draw: (visit) => html`
    ${panel({ title: 'Build a demo' }, drawBuilder(visit))}
    ${panel(
      { title: 'My live demos', padding: 'none' },
      html`
        <p class="qlmr-oh-hint">Only demos you built show here. You can have 5 at a time.</p>
        ${drawDemos(visit)}`,
    )}`,
  on: [builderEvents, myDemosEvents],
  enter: loadDemos,
  leave: leaveBuilder,
};
