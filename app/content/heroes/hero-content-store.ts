import { ArkivaneEntry, HeroRecord } from '#shared/api/hero-files';
import { RuleSection, RulesDocument } from '#shared/api/rules';
import { applyErrata } from '#shared/codex/errata';
import { today } from '#shared/lib/dates';
import { list, map, number, openRecord, type Read, read, type Schema } from '#shared/lib/reading';
import { IMAGE_PACK_ID } from '#shared/packs/pack-ids';
import { createDeviceStore } from '../../core/device/device-store';
import { setPackPortraitHeroes } from '../assets/pack-portraits';
import { readWithPack } from '../packs/pack-readers';
import { usePackStore } from '../packs/pack-store';
import { rulesDocForToday } from '../rules/rules-document';
import { normalizeHeroRecord } from './hero-record';
import { type HeroRosterEntry, rosterEntry } from './hero-roster';

/** The content of the installed Dice Throne pack. Empty without the pack. */
interface HeroContent {
  characters: readonly HeroRecord[];
  /** The same heroes with the fields for lists. */
  roster: readonly HeroRosterEntry[];
  /** Slug → advice on how to play the hero. */
  arkivane: Readonly<Record<string, ArkivaneEntry>> | null;
  rules: RulesDocument | null;
  isRosterLoaded: boolean;
  isArkivaneLoaded: boolean;
  isRulesLoaded: boolean;
}

/** Each screen loads the content that it needs. Files that were already read aren't read again. */
interface HeroContentStore extends HeroContent {
  loadRoster(): Promise<void>;
  loadArkivane(): Promise<void>;
  loadRules(): Promise<void>;
  resetAndReload(): Promise<void>;
}

type LoadedFlag = 'isRosterLoaded' | 'isArkivaneLoaded' | 'isRulesLoaded';

/** Accept any version of the format, because titles of sections exist in all of them. */
const PackRules = openRecord({ ...RulesDocument.fields, schema: number, sections: list(RuleSection) });

const INITIAL: HeroContent = {
  characters: [],
  roster: [],
  arkivane: null,
  rules: null,
  isRosterLoaded: false,
  isArkivaneLoaded: false,
  isRulesLoaded: false,
};

export const useHeroContentStore = createDeviceStore<HeroContentStore>()((set, get) => {
  /** A reset replaces the map. Reads that were started before are then ignored and repeated. */
  let readings = new Map<LoadedFlag, Promise<void>>();

  function loader<S extends Schema>(
    flag: LoadedFlag,
    file: string,
    schema: S,
    contentOf: (written: Read<S>) => Partial<HeroContent>,
  ) {
    async function readContent(isCurrent: () => boolean) {
      const text = await readFile(file);
      if (!isCurrent()) return;
      const { success, output } = read(schema, text && JSON.parse(text));
      set({ ...(success && contentOf(output)), [flag]: true });
    }
    return async function load(): Promise<void> {
      if (get()[flag]) return;
      const current = readings;
      const reading = current.get(flag) ?? readContent(() => current === readings);
      current.set(flag, reading);
      await reading.finally(() => current.delete(flag));
      if (current !== readings) await load();
    };
  }

  return {
    ...INITIAL,
    loadRoster: loader('isRosterLoaded', 'characters.json', list(HeroRecord), heroesOf),
    loadArkivane: loader('isArkivaneLoaded', 'arkivane.json', map(ArkivaneEntry), (arkivane) => ({
      arkivane,
    })),
    loadRules: loader('isRulesLoaded', 'rules.json', PackRules, (rules) => ({
      rules: rulesDocForToday(rules),
    })),
    async resetAndReload() {
      readings = new Map();
      set(INITIAL);
      await get().loadRoster();
      await get().loadArkivane();
    },
  };
});

async function readFile(name: string): Promise<string | null> {
  const { isInstalled, loadInstalled, readPackFile } = usePackStore.getState();
  if (!isInstalled(IMAGE_PACK_ID)) await loadInstalled();
  return isInstalled(IMAGE_PACK_ID) ? readPackFile(IMAGE_PACK_ID, name) : null;
}

function heroesOf(written: HeroRecord[]): Pick<HeroContent, 'characters' | 'roster'> {
  const day = today();
  const characters = written.map((hero) => applyErrata(normalizeHeroRecord(hero), day));
  setPackPortraitHeroes(characters.filter(({ images }) => images?.portrait).map(({ id }) => id));
  return { characters, roster: characters.map(rosterEntry) };
}

// Reloads the content when the pack is installed, updated or removed, even if screens are showing it.
readWithPack(IMAGE_PACK_ID, () => useHeroContentStore.getState().resetAndReload());
