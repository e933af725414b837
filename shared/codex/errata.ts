import { isIsoDate } from '#shared/lib/dates';
import { isRecord, type UnknownRecord } from '#shared/lib/records';
import { ERRATA, type ErrataEntry } from './errata-table';

/** The corrected ability, upgrade or bonus ability. */
type Target = Pick<ErrataEntry, 'heroSlug' | 'ability' | 'level' | 'bonus'>;

/** Returns the same object if the field doesn't change, so that callers can compare by identity. */
function changeField<R extends UnknownRecord>(
  record: R,
  field: string,
  change: (value: unknown) => unknown,
): R {
  const changed = change(record[field]);
  return changed === record[field] ? record : { ...record, [field]: changed };
}

/** Returns the same array if no entry changes. Other types are returned unchanged. */
function changeEntries(list: unknown, change: (entry: unknown) => unknown): unknown {
  if (!Array.isArray(list)) return list;
  const changed = list.map((entry) => change(entry));
  return changed.some((entry, index) => entry !== list[index]) ? changed : list;
}

function areSameLines(effects: unknown, lines: readonly string[]): boolean {
  return (
    Array.isArray(effects) &&
    effects.length === lines.length &&
    lines.every((line, index) => line === effects[index])
  );
}

function correct<R extends UnknownRecord>(record: R, target: Target, date: string): R {
  const entry = ERRATA.find(
    ({ heroSlug, ability, level, bonus }) =>
      heroSlug === target.heroSlug &&
      ability === target.ability &&
      level === target.level &&
      bonus === target.bonus,
  );
  if (!entry || !isIsoDate(date) || date < entry.effectiveFrom) return record;
  return changeField(record, 'effects', (effects) =>
    areSameLines(effects, entry.effects) ? effects : [...entry.effects],
  );
}

function correctUpgrade(upgrade: unknown, ability: Target, date: string): unknown {
  if (!isRecord(upgrade) || typeof upgrade.level !== 'number') return upgrade;
  const target = { ...ability, level: upgrade.level };
  return changeField(correct(upgrade, target, date), 'bonusAbilities', (bonusAbilities) =>
    changeEntries(bonusAbilities, (bonus) =>
      isRecord(bonus) && typeof bonus.name === 'string'
        ? correct(bonus, { ...target, bonus: bonus.name }, date)
        : bonus,
    ),
  );
}

/** The ability with the corrections that apply on a date. Unchanged parts keep their identity. */
export function applyAbilityErrata<A>(heroSlug: string, ability: A, date: string): A {
  if (!isRecord(ability) || typeof ability.name !== 'string') return ability;
  const target = { heroSlug, ability: ability.name };
  return changeField(correct(ability, target, date), 'upgrades', (upgrades) =>
    changeEntries(upgrades, (upgrade) => correctUpgrade(upgrade, target, date)),
  );
}

/** The hero with the corrections that apply on a date. Unchanged parts keep their identity. */
export function applyErrata<H>(hero: H, date: string): H {
  if (!isRecord(hero)) return hero;
  const slug = typeof hero.id === 'string' ? hero.id : hero.slug;
  if (typeof slug !== 'string') return hero;
  const correctAbility = (ability: unknown) => applyAbilityErrata(slug, ability, date);
  const corrected = changeField(hero, 'abilities', (abilities) => changeEntries(abilities, correctAbility));
  return changeField(corrected, 'ultimate', correctAbility);
}
