/*
 * Lists the measurements that the runner turns into tests, one for each entry whose name passes
 * its filter, in this order. A new measurement takes part once it is added here.
 */
import { capture } from './capture';
import { cardBrowser } from './card-browser';
import { lobbyUpdates } from './lobby-updates';
import { match } from './match';
import type { Measurement } from './measurement';
import { navigation } from './navigation';
import { pageModule } from './page-module';
import { peers } from './peers';
import { rulesSearch } from './rules-search';
import { signInPage } from './sign-in-page';
import { start } from './start';

export const MEASUREMENTS: readonly Measurement[] = [
  start,
  signInPage,
  navigation,
  capture,
  rulesSearch,
  cardBrowser,
  peers,
  lobbyUpdates,
  pageModule,
  match,
];
