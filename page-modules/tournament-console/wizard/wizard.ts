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

/** The settings of a tournament that is being created. */
export interface TournamentPlan {
  gameType: GameType;
  name: string;
  /** "YYYY-MM-DD", or "" for an open date. */
  startsDate: string;
  /** "HH:MM" in the viewer's time zone, or "". */
  startsTime: string;
  shop: FoundShop | null;
  requireApproval: boolean;
  /** 0 means no limit. */
  playerCap: number;
  /** For games other than Dice Throne, only the clock settings of it are used. */
  format: FormatConfigV2;
  /** The structure for games other than Dice Throne. */
  simpleStructure: SimpleStructure;
  simpleRules: string;
  banList: BanList;
  prizeRows: readonly PrizeDraft[];
  resultConfirmMode: ResultConfirmMode;
  lateRegistration: boolean;
  isPaid: boolean;
  /** The entry fee as typed. */
  dollars: string;
}

/** The context of all steps of the wizard. */
export interface Wizard {
  readonly console: Console;
  readonly frame: PageFrame;
  readonly plan: TournamentPlan;
  /** The current step, if the wizard shows one step at a time. */
  step: string;
  /** Whether all fields of the format are shown. */
  isCustomizing: boolean;
  isCreating: boolean;
  /** Errors that the service returned for single fields. */
  fieldErrors: readonly FormatError[];
  submitError: string | null;
}

/** A step of the wizard, in its own file: its fields and their handlers. */
export interface WizardStep {
  label: string;
  /** Whether the step applies to the planned tournament. By default it does. */
  isPart?(wizard: Wizard): boolean;
  /** Errors that must be fixed before the next step. */
  problems?(wizard: Wizard): readonly string[];
  draw(wizard: Wizard): Content;
  on?: readonly PageEvents<Wizard>[];
  /** Loads data that the step needs. */
  load?(wizard: Wizard): unknown;
}

/** The initial settings: the official format, at the shop that the console was opened for. */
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

/** Removes the service's errors for fields that have been changed since. */
export function withdrawFieldErrors(wizard: Wizard, fields: readonly string[]): void {
  wizard.fieldErrors = wizard.fieldErrors.filter(({ field }) => !fields.includes(field));
}
