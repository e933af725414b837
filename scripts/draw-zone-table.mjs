// Draws the table of countries and their time zones anew, from the zone tables of this machine, when a release of the
// time zone database changes them (Debian's package tzdata has all the files that are read here).
import { readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { root, run } from './setup.mjs';

const target = join(root, 'shared/times/zone-table.ts');

/** The fields of each line that is no comment. @param {string} file @param {string | RegExp} separator */
function rows(file, separator) {
  return readFileSync(join('/usr/share/zoneinfo', file), 'utf8')
    .split('\n')
    .filter((line) => line !== '' && !line.startsWith('#'))
    .map((line) => line.split(separator));
}

const countryNames = new Map(rows('iso3166.tab', '\t').map(([code = '', name = '']) => [code, name]));

/** @type {Record<string, [name: string, zones: [zone: string, comment: string][]]>} */
const countries = {};
/** @type {Set<string>} */
const zones = new Set();
for (const [code = '', , zone = '', comment = ''] of rows('zone.tab', '\t')) {
  countries[code] ??= [countryNames.get(code) ?? code, []];
  countries[code][1].push([zone, comment]);
  zones.add(zone);
}

// Where several countries share a zone, an old name of it may have belonged to another of them than the one under which
// the table lists the zone, so it tells nothing about the country.
const zonesOfOneCountry = new Set(
  rows('zone1970.tab', '\t')
    .filter(([codes = '']) => !codes.includes(','))
    .map(([, , zone]) => zone),
);
const aliases = rows('tzdata.zi', ' ')
  .filter(([kind]) => kind === 'L')
  .map(([, zone = '', alias = '']) => ({ zone, alias }))
  .filter(({ zone, alias }) => alias.includes('/') && !zones.has(alias) && zonesOfOneCountry.has(zone))
  .sort((a, b) => (a.alias < b.alias ? -1 : 1))
  .map(({ zone, alias }) => [alias, zone]);

writeFileSync(
  target,
  `/** Drawn by \`node scripts/draw-zone-table.mjs\`: change nothing here by hand. */

/** Under the code of each country its name and its zones, with what tells them apart. */
export const COUNTRY_ZONES: Readonly<
  Record<string, readonly [name: string, zones: readonly (readonly [zone: string, comment: string])[]]>
> = ${JSON.stringify(countries)};

/** What zones were called before. */
export const ZONE_ALIASES: Readonly<Record<string, string>> = ${JSON.stringify(Object.fromEntries(aliases))};
`,
);
run('biome', 'check', '--write', target);
