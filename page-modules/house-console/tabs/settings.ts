/*
 * Lets a viewer edit a house's settings, replace its pictures, see the invite code and disband it.
 * The form is filled from `settingsOf` and read back by `readSettings` in the same shape, so that
 * `save` can compare the values before the edit, the entered ones and the newest ones from the
 * service. The number of games is checked before sending and again after merging. Pictures do not
 * wait for the form: they are uploaded by their own control and put on the desk at once.
 */
import {
  type HouseDesk,
  type HouseTab,
  houseAllows,
  houseChange,
  housePath,
  isChanging,
  sure,
} from '#modules/house-console/house-desk';
import { emblemColor, houseFields, readHouseFields } from '#modules/house-console/house-fields';
import { formBar, houseFieldId, housePanel } from '#modules/house-console/house-pieces';
import { pictureUpload } from '#modules/house-console/image-picker';
import { broughtAtOnce } from '#modules/kit/frame/at-once';
import { sendEdit } from '#modules/kit/frame/edits';
import type { FieldValues } from '#modules/kit/frame/field-values';
import type { ApiResult } from '#modules/kit/frame/host-api';
import { hostRules } from '#modules/kit/frame/host-rules';
import { library } from '#modules/kit/frame/libraries';
import { pageEvents, type Sent } from '#modules/kit/frame/page-events';
import { Problem } from '#modules/kit/frame/problem';
import { button } from '#modules/kit/pieces/button';
import { checkBox, selectField } from '#modules/kit/pieces/fields';
import { houseShield } from '#modules/kit/pieces/house-shield';
import { icon } from '#modules/kit/pieces/icon';
import { pictureButton } from '#modules/kit/pieces/picture-button';
import { House } from '#shared/api/houses';
import { MAX_PICKED_GAMES } from '#shared/houses/house-choices';
import { houseGames } from '#shared/houses/house-games';
import { attributes, html, type Markup } from '#shared/lib/markup';
import { mergeChanges } from '#shared/lib/merging';
import { finiteOrNull } from '#shared/lib/numbers';
import { recordsIn } from '#shared/lib/records';
import { inviteCode, inviteCodeEvents } from './invite-code';

/** The options of a House's profile, from the host's lists. */
function houseChoices() {
  // The lists are read from the library on each call. If the host gives no finite number as the
  // limit, `MAX_PICKED_GAMES` applies.
  const core = library('organizerHubCore');
  return {
    games: recordsIn(core.HOUSE_CONSOLE_GAMES),
    regions: recordsIn(core.HOUSE_CONSOLE_REGIONS),
    playstyles: recordsIn(core.HOUSE_CONSOLE_PLAYSTYLES),
    maxGames: finiteOrNull(core.HOUSE_CONSOLE_MAX_GAMES) ?? MAX_PICKED_GAMES,
  };
}

/** The values of the form for a House. */
function settingsOf(house: House) {
  // The values are brought to the form in which `readSettings` returns them, as a difference in
  // spelling would look like an edit. The color is in lower case, a missing region is null, and
  // the games follow the order of the choices: with choices A, B, C, a house that lists C, A gives
  // A, C.
  const { region, playstyle, visibility, joinPolicy, description, recruiting } = house;
  const listed: readonly string[] = houseGames(house);
  return {
    emblemColor: emblemColor(house.emblemColor).toLowerCase(),
    region: region || null,
    playstyle,
    visibility,
    joinPolicy,
    description: description?.trim() ?? '',
    recruiting,
    membersCanPost: hostRules.houseMembersCanPost(house),
    games: houseChoices()
      .games.map(({ id }) => id)
      .filter((id) => listed.includes(id)),
  };
}

function readSettings(fields: FieldValues) {
  // Has to stay in step with `settingsOf`: a field added to one and not the other would break the
  // comparison in `save`. Games are collected by going through the choices, so they come out in
  // the same order there and here.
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
      .filter((id) => fields.isChecked(`game_${id}`)),
  };
}

/**
 * Sends the edited settings, or gives a Problem if the merged result can't be accepted.
 */
function save(desk: HouseDesk, form: ReturnType<typeof readSettings>): Promise<ApiResult | Problem> {
  const { house, host } = desk;
  // Taken before the request starts, so that the baseline stays fixed even if `desk.house` is
  // replaced while the save is running.
  const before = settingsOf(house);
  const path = housePath(desk);
  return sendEdit(host, {
    path,
    known: house,
    newest: () => broughtAtOnce(host.api('GET', path), House),
    body(newest) {
      // A merge of three versions: the baseline, the viewer's form and the newest house. If the
      // viewer turned on recruiting while someone else rewrote the description, the baseline shows
      // that the viewer left the description alone.
      const merged = mergeChanges<typeof form>(before, form, settingsOf(newest));
      // Region and color are taken out of the merged settings and added again below if the viewer
      // changed them in the form. A stored "#AA00BB" is compared as "#aa00bb", so letter case
      // alone does not count as a change. Spreading `false` adds no key.
      const { region, emblemColor: color, ...settings } = merged;
      // The form passed this check by itself, but the merged list can hold a different number of
      // games because of what others have picked or removed.
      const problem = problemWithGames(settings.games);
      if (problem) return new Problem('', `${problem} Others have changed them meanwhile.`);
      return {
        ...settings,
        ...(form.region !== before.region && { region }),
        ...(form.emblemColor !== before.emblemColor && { emblemColor: color }),
      };
    },
  });
}

/**
 * Gives the message, or null if the number is in range. With a limit of 3, picking 0 or 4 games
 * gives the message, and 1 to 3 give null.
 */
function problemWithGames({ length }: readonly string[]): string | null {
  const { maxGames } = houseChoices();
  return length < 1 || length > maxGames ? `Pick between 1 and ${maxGames} games.` : null;
}

const on = pageEvents<HouseDesk>()({
  actions: {
    'h-disband': houseChange({
      ask: (_, { house }) =>
        sure(
          `Disband "${house.name}"? Its feed, announcements and events are deleted for good. This can not be undone.`,
          'Disband',
        ),
      send: (_, desk) => desk.host.api('DELETE', housePath(desk), null),
      failure: 'Could not disband the House',
      reloads: false,
      // After disbanding there is no house left to reload, so the console is closed instead.
      done: (_, desk) => desk.close(),
    }),
  },
  forms: {
    'house-settings': houseChange<Sent & { draft: string; house: string }>({
      send({ fields }, desk) {
        const settings = readSettings(fields);
        // A message from the check takes the place of the request, so `save` is not called and
        // nothing is sent.
        return problemWithGames(settings.games) ?? save(desk, settings);
      },
      failure: 'Could not save the settings',
      done: () => 'Settings saved.',
      loaded: (_, __, { empty }) => empty(),
    }),
  },
  changes: {
    'h-upload': pictureUpload<{ kind: 'image' | 'banner' }>({
      // The kind goes to the service with the upload and is used again in `show` to choose the
      // field to update.
      query: ({ kind }) => ({ kind }),
      failure: 'Could not upload the image',
      done: 'Image uploaded.',
      // Puts the new address into a copy of the house, so the art panel can show the picture
      // without loading the house again. A banner goes to `bannerUrl` and an image to `imageUrl`.
      show(desk, url, { kind }) {
        desk.house = { ...desk.house, [kind === 'banner' ? 'bannerUrl' : 'imageUrl']: url };
      },
    }),
  },
});

/**
 * Passed to the shared fields, to the ids made in `drawForm` and to the form's event data, so that
 * they refer to the same draft.
 */
const DRAFT = 'settings';
const NOT_SET = { value: '', label: 'Not set' };

/** Adds the House's region if this version of the client doesn't know it. */
function regionsWith(region: string | null) {
  const known = houseChoices().regions.map(({ id, label }) => ({ value: id as string, label }));
  // Without this extra option the select would have no entry for the stored region. It would then
  // show a different one, and saving the form could overwrite the region. A stored "XX" that is
  // not in the list is offered as "XX (current)", right after "Not set".
  const isOther = region !== null && known.every(({ value }) => value !== region);
  return [NOT_SET, ...(isOther ? [{ value: region, label: `${region} (current)` }] : []), ...known];
}

function drawForm(desk: HouseDesk): Markup {
  const settings = settingsOf(desk.house);
  const { region, playstyle, recruiting, membersCanPost, games } = settings;
  // These four fields come from the shared house fields, and the others are built below.
  // `readSettings` is divided in the same way, with `readHouseFields` for the shared part.
  const { emblemColor, visibility, joinPolicy, description } = houseFields(DRAFT, settings);
  const choices = houseChoices();
  const styles = choices.playstyles.map(({ id, label }) => ({ value: id, label }));
  const entry = (name: string) => ({ name, id: houseFieldId(DRAFT, name), className: 'qlmr-oh-field' });
  const withHint = (label: string, hint: string) =>
    html`${label}<small class="qlmr-oh-field__h">${hint}</small>`;
  // The field names are the ones `readSettings` asks for, including `game_` followed by the id of
  // a game. Rename them in both places, or the value is lost on saving.
  return html`
    <form class="qlmr-oh-fields"${on.form('house-settings', { draft: DRAFT, house: desk.house.id })} novalidate>
      ${emblemColor}
      ${selectField({ ...entry('region'), label: 'Region', options: regionsWith(region), value: region ?? '' })}
      ${selectField({ ...entry('playstyle'), label: 'Playstyle', options: [NOT_SET, ...styles], value: playstyle ?? '' })}
      ${visibility}
      ${joinPolicy}
      ${description}
      <div class="qlmr-oh-stack qlmr-oh-fields__wide">
      ${checkBox({
        name: 'recruiting',
        label: withHint('Recruiting', 'Shows a Recruiting badge on the House card and in Browse.'),
        checked: recruiting,
        className: 'qlmr-oh-check',
      })}
      ${checkBox({
        name: 'membersCanPost',
        label: withHint(
          'Members can post',
          'When off, only moderators can post in the House feed. Members can still read and comment.',
        ),
        checked: membersCanPost,
        className: 'qlmr-oh-check',
      })}
      </div>
      <fieldset class="qlmr-oh-games qlmr-oh-housegames qlmr-oh-fields__wide">
        <legend>Games (up to ${choices.maxGames})</legend>
        ${choices.games.map(({ id, label }) => checkBox({ name: `game_${id}`, label, checked: games.includes(id), className: 'qlmr-oh-check' }))}
      </fieldset>
      <div class="qlmr-oh-fields__wide">
        ${formBar(button('Save changes', { look: 'primary', submits: true, disabled: isChanging(desk) }))}
      </div>
    </form>`;
}

function drawArt(desk: HouseDesk): Markup {
  const { house, host } = desk;
  // Without a picture, the shield gets the emblem color as its background. Without a banner, an
  // icon is shown.
  const [picture, banner] = [host.picture(house.imageUrl), host.picture(house.bannerUrl)];
  const color = emblemColor(house.emblemColor);
  // Stays enabled while another change is being saved. A picture that is chosen meanwhile is ignored.
  const upload = (kind: 'image' | 'banner', label: string) =>
    host.canUpload &&
    html`<span>${pictureButton(label, {
      size: 'sm',
      accent: 'cyan',
      className: 'qlmr-oh-upload',
      on: on.change('h-upload', { kind }),
    })}</span>`;
  return housePanel(
    { title: 'Art', key: 'art', className: 'qlmr-oh-media' },
    html`
      <div class="qlmr-oh-houseart">
        <section>
          <h3>Profile image</h3>
          <span class="qlmr-oh-art${!picture && ' qlmr-oh-house__emblem'}"${attributes({ 'data-emblem-bg': !picture && color })}>
            ${houseShield({ house, color, picture, size: 'lg' })}
          </span>
          ${upload('image', 'Upload image')}
        </section>
        <section>
          <h3>Banner</h3>
          <div class="qlmr-oh-banner-prev">
            ${banner ? html`<img src="${banner}" alt="" loading="lazy" data-key="${banner}" data-may-fail>` : icon('users')}
          </div>
          ${upload('banner', 'Upload banner')}
        </section>
      </div>`,
  );
}

/**
 * Does not check the permission itself: the caller draws it for viewers who have `house.disband`.
 * The button asks for confirmation before the request is sent.
 */
function drawDisband(desk: HouseDesk): Markup {
  return housePanel(
    { title: 'Disband', key: 'disband' },
    html`
      <div class="qlmr-oh-stack">
        <p>Permanently deletes this House, its feed, announcements and events. This can not be undone.</p>
        ${formBar(button('Disband House', { accent: 'orange', disabled: isChanging(desk), on: on.action('h-disband') }))}
      </div>`,
  );
}

/**
 * The invite code panel checks its own permission and gives false if the viewer may not see it.
 * Its events are listed here beside the tab's own, so that its buttons work on this tab too.
 */
export const settings: HouseTab = {
  draw: (desk) => html`
    ${housePanel({ title: 'Settings', key: 'settings' }, drawForm(desk))}
    ${drawArt(desk)}
    ${inviteCode(desk)}
    ${houseAllows(desk, 'house.disband') && drawDisband(desk)}`,
  on: [on, inviteCodeEvents],
};
