import { hostRules } from '#modules/kit/frame/host-rules';
import type { PageEvents } from '#modules/kit/frame/page-events';
import type { PageFrame } from '#modules/kit/frame/page-frame';
import type { Content } from '#modules/kit/pieces/button';
import type { Console } from '#modules/tournament-console/console';
import { formatPreset } from '#modules/tournament-console/host-choices';
import type { FoundShop } from '#modules/tournament-console/host-shop';
import { type PrizeDraft, prizeDrafts } from '#modules/tournament-console/ruleset/prize-list';
import type { BanList, ResultConfirmMode } from '#shared/api/tournaments';
import type { GameType } from '#shared/games/game-types';
import type { FormatConfigV2 } from '#shared/tournament/formats/format-config';
import { FORMAT_PRESETS_V2 } from '#shared/tournament/formats/format-presets';
import type { FormatError } from '#shared/tournament/formats/format-validation';
import type { SimpleStructure } from '#shared/tournament/formats/simple-format';

/** What a tournament is going to be. */
export interface TournamentPlan {
  gameType: GameType;
  name: string;
  /** "YYYY-MM-DD", or "" while it isn't settled. */
  startsDate: string;
  /** "HH:MM" by the clocks here, or "". */
  startsTime: string;
  shop: FoundShop | null;
  requireApproval: boolean;
  /** 0 is none. */
  playerCap: number;
  /** Other games than Dice Throne take no more than the clock from it. */
  format: FormatConfigV2;
  /** The format of those games. */
  simpleStructure: SimpleStructure;
  simpleRules: string;
  banList: BanList;
  prizeRows: readonly PrizeDraft[];
  resultConfirmMode: ResultConfirmMode;
  lateRegistration: boolean;
  isPaid: boolean;
  /** What entry costs, as it was typed. */
  dollars: string;
}

/** Where somebody creates a tournament. */
export interface Wizard {
  readonly console: Console;
  readonly frame: PageFrame;
  readonly plan: TournamentPlan;
  /** Where one step is shown at a time. */
  step: string;
  /** Every field of the format is there to be changed. */
  isCustomizing: boolean;
  isCreating: boolean;
  /** What the service had against single fields. */
  fieldErrors: readonly FormatError[];
  submitError: string | null;
}

/** A step of the wizard, in a file of its own: what it asks, and what its controls do. */
export interface WizardStep {
  label: string;
  /** Whether the tournament that is planned has this step. */
  isPart?(wizard: Wizard): boolean;
  /** What has to be mended before the next one. */
  problems?(wizard: Wizard): readonly string[];
  draw(wizard: Wizard): Content;
  on?: readonly PageEvents<Wizard>[];
  /** Loads what it needs beside what is planned. */
  load?(wizard: Wizard): unknown;
}

/** A tournament of the official format, at the shop that the console is opened for. */
function builderDefaults({ host }: Console): TournamentPlan {
  const { config } = formatPreset('b3b1_ranked') ?? FORMAT_PRESETS_V2.b3b1_ranked;
  return {
    gameType: 'DICE_THRONE',
    name: '',
    startsDate: '',
    startsTime: '',
    shop: host.shop,
    requireApproval: true,
    playerCap: 0,
    format: structuredClone(config),
    simpleStructure: 'swiss',
    simpleRules: '',
    banList: { characters: [], cards: [], rules: hostRules.defaultCardRules(config.preset) },
    prizeRows: prizeDrafts([]),
    resultConfirmMode: 'single',
    lateRegistration: false,
    isPaid: false,
    dollars: '',
  };
}

export function newWizard(console: Console): Wizard {
  return {
    console,
    frame: console.newFrame(),
    plan: builderDefaults(console),
    step: 'basics',
    isCustomizing: false,
    isCreating: false,
    fieldErrors: [],
    submitError: null,
  };
}

export function isDiceThrone({ plan }: Wizard): boolean {
  return plan.gameType === 'DICE_THRONE';
}

/** The service is asked anew about what was changed since. */
export function withdrawFieldErrors(wizard: Wizard, fields: readonly string[]): void {
  wizard.fieldErrors = wizard.fieldErrors.filter(({ field }) => !fields.includes(field));
}
