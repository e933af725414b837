/*
 * Draws the settings tab, where a house's settings and pictures are changed, its invite code is
 * shown and the house can be disbanded. The form makes a round trip: settingsOf turns the house
 * into form values, and readSettings turns the submitted fields back into the same shape, so that
 * saving can compare the two. Pictures stay outside the form, and a new one goes into desk.house
 * through the callback of the picker.
 */
import type { House } from '#shared/api/houses';
import {
  formPlace,
  type HouseDesk,
  type HouseTab,
  houseAllows,
  houseChange,
  housePath,
  isChanging,
  sure,
} from '#shared/house-ui/house-desk';
import { emblemColor, houseFields, readHouseFields } from '#shared/house-ui/house-fields';
import { imagePicker } from '#shared/house-ui/image-picker';
import { houseGames } from '#shared/houses/house-games';
import { html, type Markup } from '#shared/lib/markup';
import { button, buttonRow } from '#shared/ui/kit/button';
import { checkBox, selectField } from '#shared/ui/kit/fields';
import { houseShield } from '#shared/ui/kit/house-shield';
import { panel } from '#shared/ui/kit/panel';
import { outcome } from '#shared/ui/page-module/changes';
import type { FieldValues } from '#shared/ui/page-module/field-values';
import { houseChoices, houseMembersCanPost } from '#shared/ui/page-module/hub-core';
import { pageEvents, type Sent } from '#shared/ui/page-module/page-events';
import { inviteCode, inviteCodeEvents } from './invite-code';

/** What the form shows of a house. */
function settingsOf(house: House) {
  const { region, playstyle, visibility, joinPolicy, description, recruiting } = house;
  // A house with an empty list of games falls back to its single gameType, so the form opens with
  // that one game ticked if it is among the choices.
  const listed: readonly string[] = houseGames(house);
  // Values are brought to the shape that readSettings gives: an empty region becomes null and the
  // color is in lower case. The games follow the order of the choices, and one that isn't among
  // them has no checkbox and is left out.
  return {
    emblemColor: emblemColor(house.emblemColor).toLowerCase(),
    region: region || null,
    playstyle,
    visibility,
    joinPolicy,
    description: description?.trim() ?? '',
    recruiting,
    membersCanPost: houseMembersCanPost(house),
    games: houseChoices()
      .games.map(({ id }) => id)
      .filter((id) => listed.includes(id)),
  };
}

/**
 * Must treat region and color just as settingsOf does, since saving compares them with !==. A
 * difference in case alone, or '' against null, would count as a change.
 */
function readSettings(fields: FieldValues) {
  const shared = readHouseFields(fields);
  return {
    ...shared,
    emblemColor: shared.emblemColor.toLowerCase(),
    region: fields.text('region') || null,
    playstyle: fields.text('playstyle') || null,
    recruiting: fields.isChecked('recruiting'),
    membersCanPost: fields.isChecked('membersCanPost'),
    games: houseChoices()
      .games.map(({ id }) => id)
      .filter((id) => fields.isChecked(`game-${id}`)),
  };
}

/**
 * The kind picks the field: 'banner' sets bannerUrl, and any other kind sets imageUrl. The rest of
 * the house is carried over into a new object.
 */
const pictures = imagePicker((desk, { kind }, url) => {
  desk.house = { ...desk.house, [kind === 'banner' ? 'bannerUrl' : 'imageUrl']: url };
});

const on = pageEvents<HouseDesk>()({
  actions: {
    disband: houseChange({
      ask: (_, { house }) =>
        sure(
          `Disband "${house.name}"? Its feed, announcements and events are deleted for good. This can not be undone.`,
          'Disband',
        ),
      // Once this succeeds there is no house left to show, so the desk is closed instead of
      // reporting a text, and reloading is turned off.
      send: (_, desk) => desk.host.api('DELETE', housePath(desk), null),
      failure: 'Could not disband the House',
      reloads: false,
      done: (_, desk) => desk.close(),
    }),
  },
  forms: {
    save: houseChange<Sent>({
      saidIn: formPlace({}),
      send({ fields }, desk) {
        // Read when the form is sent, not when it was drawn, so the comparison below is with the
        // house as the desk holds it now.
        const before = settingsOf(desk.house);
        // Region and color are split off because they are sent only when changed. The other
        // settings go along with every save.
        const { region, emblemColor: color, ...settings } = readSettings(fields);
        const { length } = settings.games;
        const { maxGames } = houseChoices();
        // Returning a text instead of a request refuses the form, and nothing is sent. With a
        // maxGames of 8, both 0 and 9 ticked games are refused, while 1 and 8 pass.
        if (length < 1 || length > maxGames) return `Pick between 1 and ${maxGames} games.`;
        // An untouched region isn't sent, even when it is one that this client doesn't list.
        // Changing 'eu' to "Not set" gives null, which differs from 'eu' and is therefore sent as
        // null.
        return desk.host.api('PATCH', housePath(desk), {
          ...settings,
          ...(region !== before.region && { region }),
          ...(color !== before.emblemColor && { emblemColor: color }),
        });
      },
      failure: 'Could not save the settings',
      done(_, __, { empty }) {
        empty();
        return 'Settings saved.';
      },
    }),
  },
});

const NOT_SET = { value: '', label: 'Not set' };

/** The region may be one that this client doesn't know. */
function regionsWith(region: string | null) {
  const known = houseChoices().regions.map(({ id, label }) => ({ value: id as string, label }));
  // If the house has the region 'mars' and no choice matches, the list gets "mars (current)" right
  // after "Not set". Without that option the browser would select the first one, and saving any
  // other setting would clear the region unnoticed.
  const isOther = region !== null && known.every(({ value }) => value !== region);
  return [NOT_SET, ...(isOther ? [{ value: region, label: `${region} (current)` }] : []), ...known];
}

function drawForm(desk: HouseDesk): Markup {
  const settings = settingsOf(desk.house);
  const { region, playstyle, recruiting, membersCanPost, games } = settings;
  // These four are finished form fields, not values. They share their names with entries of
  // settings, which is why the line above doesn't take those out as well.
  const { emblemColor, visibility, joinPolicy, description } = houseFields(settings);
  const choices = houseChoices();
  const styles = choices.playstyles.map(({ id, label }) => ({ value: id, label }));
  const withHint = (label: string, hint: string) => html`${label}<small>${hint}</small>`;
  // The field names are a contract with readSettings: a checkbox named other than game- and the id
  // would be read as not ticked. The outcome is asked for at the same formPlace that the save
  // handler reports to, so that its message appears inside this form.
  return html`
    <form class="qlmr-oh-fields"${on.form('save')} data-draft="settings">
      ${emblemColor}
      ${selectField({ name: 'region', label: 'Region', options: regionsWith(region), value: region ?? '' })}
      ${selectField({ name: 'playstyle', label: 'Playstyle', options: [NOT_SET, ...styles], value: playstyle ?? '' })}
      ${visibility}
      ${joinPolicy}
      ${description}
      <div class="qlmr-oh-stack qlmr-oh-fields__wide">
      ${checkBox({
        name: 'recruiting',
        label: withHint('Recruiting', 'Shows a Recruiting badge on the House card and in Browse.'),
        checked: recruiting,
      })}
      ${checkBox({
        name: 'membersCanPost',
        label: withHint(
          'Members can post',
          'When off, only moderators can post in the House feed. Members can still read and comment.',
        ),
        checked: membersCanPost,
      })}
      </div>
      <fieldset class="qlmr-oh-housegames qlmr-oh-fields__wide">
        <legend>Games (up to ${choices.maxGames})</legend>
        ${choices.games.map(({ id, label }) => checkBox({ name: `game-${id}`, label, checked: games.includes(id) }))}
      </fieldset>
      <div class="qlmr-oh-stack qlmr-oh-fields__wide">
        ${outcome(desk, formPlace({}))}
        ${buttonRow(button('Save changes', { look: 'primary', submits: true, disabled: isChanging(desk) }))}
      </div>
    </form>`;
}

function drawArt(desk: HouseDesk): Markup {
  const { house, host } = desk;
  // Decides between image and text below: when the host gives no picture for the banner, "No
  // banner yet" is shown.
  const banner = host.picture(house.bannerUrl);
  return panel(
    { title: 'Art', key: 'art' },
    html`
      <div class="qlmr-oh-houseart">
        <section>
          <h3>Profile image</h3>
          ${houseShield({ house, color: emblemColor(house.emblemColor), picture: host.picture(house.imageUrl), size: 'lg' })}
          ${pictures.draw(desk, { kind: 'image', event: '' }, 'Upload image')}
        </section>
        <section>
          <h3>Banner</h3>
          <div class="qlmr-oh-houseart__banner">
            ${banner ? html`<img src="${banner}" alt="" data-key="${banner}" data-may-fail>` : 'No banner yet'}
          </div>
          ${pictures.draw(desk, { kind: 'banner', event: '' }, 'Upload banner')}
        </section>
      </div>`,
  );
}

function drawDisband(desk: HouseDesk): Markup {
  return panel(
    { title: 'Disband', key: 'disband' },
    html`
      <div class="qlmr-oh-stack">
        <p>Permanently deletes this House, its feed, announcements and events. This can not be undone.</p>
        ${buttonRow(button('Disband House', { accent: 'red', disabled: isChanging(desk), on: on.action('disband') }))}
      </div>`,
  );
}

/** What the house is, and whom it lets in. */
export const settings: HouseTab = {
  // Viewers with settings.edit get the invite code on this tab, and the members tab leaves it out
  // for them. Disbanding hangs on a separate right, so a viewer may see the form without that
  // panel.
  draw: (desk) => html`
    ${panel({ title: 'Settings', key: 'settings' }, drawForm(desk))}
    ${drawArt(desk)}
    ${inviteCode(desk)}
    ${houseAllows(desk, 'house.disband') && drawDisband(desk)}`,
  on: [on, pictures.on, inviteCodeEvents],
};
