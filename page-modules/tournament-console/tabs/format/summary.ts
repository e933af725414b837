/*
 * Shows the format, round timer, player cap and late registration as text, followed by three
 * settings that can be changed in place by those who have the right. The controls hold no draft:
 * each one sends a PATCH with a single field straight away, and drawing reads the values from
 * `desk.tournament`. The three changes share one place, so a single outcome below the controls
 * reports on them.
 */
import { outcome } from '#modules/kit/frame/changes';
import { hostRules } from '#modules/kit/frame/host-rules';
import { pageEvents } from '#modules/kit/frame/page-events';
import { facts } from '#modules/kit/pieces/facts';
import { panel } from '#modules/kit/pieces/panel';
import { change } from '#modules/tournament-console/desk/change';
import type { Desk } from '#modules/tournament-console/desk/desk';
import type { Section } from '#modules/tournament-console/desk/sections';
import { formatPreset } from '#modules/tournament-console/host-choices';
import { consoleCan } from '#modules/tournament-console/rights';
import { confirmationChoice } from '#modules/tournament-console/ruleset/confirmation';
import { toggle } from '#modules/tournament-console/toggle';
import type { ResultConfirmMode } from '#shared/api/tournaments';
import { html, type Markup } from '#shared/lib/markup';

const SETTINGS = 'settings';

/** Sends only this setting, so that a concurrent change of the other one by another organizer isn't undone. */
function setting(name: 'requireApproval' | 'allowSelfLeave') {
  return change({
    place: SETTINGS,
    overlaps: true,
    // The new value is the opposite of what the desk holds when `send` runs: if `requireApproval`
    // is true, the body is `{ requireApproval: false }`.
    send: (_, desk) => desk.api('PATCH', '', { [name]: !desk.tournament[name] }),
    failure: 'Could not update this setting.',
  });
}

const on = pageEvents<Desk>()({
  actions: {
    'format-confirm-mode': change<{ value: ResultConfirmMode }>({
      place: SETTINGS,
      overlaps: true,
      // The value comes from the chosen control, unlike the toggles, which work it out from the
      // desk.
      send: ({ value }, desk) => desk.api('PATCH', '', { resultConfirmMode: value }),
      failure: 'Could not update confirmation mode.',
    }),
    'format-require-approval-toggle': setting('requireApproval'),
    'format-self-leave-toggle': setting('allowSelfLeave'),
  },
});

function draw(desk: Desk): Markup {
  // A null cap shows as "None", but a cap of 0 would show as 0, because `??` replaces only null
  // and undefined. The heading prefers the preset's display name, then the format's own name; `||`
  // makes an empty name fall through to "Custom format".
  const { formatConfigV2: format, playerCap, lateRegistration } = desk.tournament;
  // If there is nothing to describe, the join gives an empty string and the `&&` below skips the
  // paragraph.
  const tiebreakers = hostRules.describeTiebreakersShort(format.tiebreakers).join(', ');
  return panel(
    { title: 'Summary', key: 'summary', className: 'qlmr-tn-section' },
    html`
      <div>
        <p class="qlmr-tn-format-name">${formatPreset(format.preset)?.displayName ?? (format.name || 'Custom format')}</p>
        <p>${hostRules.formatSummarySentence(format)}</p>
      </div>
      ${facts({
        'Round timer': format.timerMode === 'external' ? 'External clock' : `${format.roundMinutes} min`,
        'Player cap': playerCap ?? 'None',
        'Late registration': lateRegistration ? 'On' : 'Off',
      })}
      ${tiebreakers && html`<p>Tiebreakers: ${tiebreakers}</p>`}
      ${consoleCan(desk.tournament, 'event.settings') && drawSettings(desk)}`,
  );
}

/**
 * Called only if `consoleCan` grants `event.settings`. The outcome is drawn here too, so it
 * appears only together with the controls.
 */
function drawSettings(desk: Desk): Markup {
  const { resultConfirmMode, requireApproval, allowSelfLeave } = desk.tournament;
  return html`
    ${confirmationChoice(resultConfirmMode, (value) => on.action('format-confirm-mode', { value }))}
    ${toggle({
      name: 'require-approval',
      label: 'Require approval to join',
      isOn: requireApproval,
      on: on.action('format-require-approval-toggle'),
    })}
    ${toggle({
      name: 'allow-self-leave',
      label: 'Allow players to leave on their own',
      isOn: allowSelfLeave,
      on: on.action('format-self-leave-toggle'),
    })}
    ${outcome(desk, SETTINGS)}`;
}

/**
 * There is no `needs` here: the right is checked inside `draw`, so the facts are drawn without it.
 */
export const summary: Section = { draw, on };
