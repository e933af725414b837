/*
 * Draws the form for the player that `editedPlayer` returns, and nothing while there is none. Text
 * fields start from the saved record and are read on submit, whereas heroes come from the unsaved
 * selection and change through actions of their own. Custom fields are built from the tournament's
 * definitions.
 */
import { library } from '#modules/kit/frame/libraries';
import { selectField, textField } from '#modules/kit/pieces/fields';
import type { Section } from '#modules/tournament-console/desk/sections';
import { customNumberBounds } from '#modules/tournament-console/host-choices';
import type { TournamentPlayer, TournamentRecord } from '#shared/api/tournaments';
import { unionLists } from '#shared/lib/lists';
import { html, type Markup } from '#shared/lib/markup';
import { CUSTOM_TEXT_VALUE_MAX } from '#shared/tournament/setup/custom-fields';
import { editedPlayer, heroesToEdit, editPlayerEvents as on, placeOfEdit } from './edit-player';
import { heroPicker } from './hero-picker';
import { emailField, nameField, playerForm } from './player-form';

export const editPlayerForm: Section = {
  on,
  draw(desk) {
    // This record already carries the unsaved heroes in `roster`, so the picker and the
    // completeness check below see the current selection.
    const player = editedPlayer(desk);
    if (!player) return null;
    const { id, name, roster, contactEmail } = player;
    const { customFields } = desk.tournament;
    // A count of 0 hides the picker and leaves the form complete, as no roster is shorter than
    // that. With a count of 3 and 2 heroes chosen, the submit button stays disabled.
    const count = heroesToEdit(desk.tournament);
    return playerForm(
      desk,
      {
        title: 'Edit player',
        place: placeOfEdit(player),
        on: on.form('player-edit-submit', { id }),
        close: on.action('player-edit-close', { id }),
        sends: 'player-edit-submit',
        submit: 'Save changes',
        submitting: 'Saving…',
        isIncomplete: roster.length < count,
      },
      html`
        ${nameField({
          id: 'tn-edit-name',
          field: 'editPlayerName',
          name: 'name',
          label: 'Name',
          value: name,
          isFirst: true,
        })}
        ${
          count > 0 &&
          heroPicker(desk, {
            chosen: roster,
            count,
            add: (hero) => on.action('player-edit-hero-add', { match: 'edit', hero }),
            remove: (hero) => on.action('player-edit-hero-remove', { hero }),
          })
        }
        ${emailField({ id: 'tn-edit-email', field: 'editPlayerEmail', value: contactEmail })}
        ${customFields.map((field) => drawCustomField(field, player))}`,
    );
  },
};

type CustomField = TournamentRecord['customFields'][number];

function drawCustomField({ id, name, type, options = [] }: CustomField, player: TournamentPlayer): Markup {
  // A missing value becomes an empty string, while a stored 0 stays "0" because `??` replaces only
  // null and undefined.
  const value = String(player.customValues[id] ?? '');
  const names = { 'data-field': 'editCustom', 'data-fid': id };
  // `player-edit-submit` looks the input up by the name `custom-` plus the id, so both places must
  // change together.
  const field = { id: `tn-edit-custom-${id}`, name: `custom-${id}`, label: name, value };
  if (type === 'select' || type === 'team') {
    // Keep the selected value in the list, even if it is no longer an option.
    const choices = unionLists(options, value ? [value] : []);
    // With options A and B and a stored C, the menu offers `--`, A, B and C. Choosing `--` submits
    // an empty text, which `checkCustomValues` leaves out of the values.
    return selectField({
      ...field,
      options: [{ value: '', label: '--' }, ...choices.map((choice) => ({ value: choice, label: choice }))],
      control: names,
    });
  }
  // Types other than select, team and number end up as text fields. Their length limit comes from
  // the library if it has one, otherwise from the imported constant.
  return type === 'number'
    ? textField({
        ...field,
        type,
        control: { ...names, step: 1, ...customNumberBounds() },
      })
    : textField({
        ...field,
        control: {
          ...names,
          maxlength: library('tournamentCustomFields').CUSTOM_TEXT_VALUE_MAX ?? CUSTOM_TEXT_VALUE_MAX,
        },
      });
}
