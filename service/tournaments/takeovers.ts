/*
 * Puts a tournament on the screens of shops, takes it off again, and lists a shop's screens to a
 * player who runs a demo there. The state sits on the screen itself: `takeover` is what it shows
 * now, and `shown` on a pass keeps what was put up under that pass and what it replaced. A
 * takeover made under a pass also starts a timer that runs until the pass ends.
 */
import type { PlayerRecord } from '#shared/api/players';
import type { DemoScreen } from '#shared/api/tournament-calls';
import { isScreenThemeId, isTakeoverMode } from '#shared/displays/screen-choices';
import { isWholeBetween } from '#shared/lib/numbers';
import { sessions } from '../accounts/sessions';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { bodyFields } from '../core/request-body';
import { isOnline } from '../shops/screens/screen';
import { endTakeover, passFor } from '../shops/screens/screen-passes';
import { effectiveActions, type Screen } from '../shops/shop';
import { shopBook } from '../shops/shop-book';
import { tournamentGate } from './gate';
import { canSimulate, may } from './rights';
import { isClosed, type Tournament } from './tournament';
import { tournamentBook } from './tournament-book';

const SCREENS_MAX = 8;

/** Shows tournaments on the screens of shops. */
export function takeovers({ http, use }: Ground) {
  const { now, after } = use(clock);
  const { member } = use(sessions);
  const { allowed } = use(tournamentGate);
  const { existing, find, all } = use(tournamentBook);
  const { screenById, existing: existingShop } = use(shopBook);

  const isStaffAt = ({ shop }: Screen, player: PlayerRecord) =>
    effectiveActions(shop, player.id).includes('screens.manage');

  /** The screen, if the player may use it for this tournament. `pass` is null for staff of the shop, who need none. */
  function requireScreen(tournament: Tournament, player: PlayerRecord, id: unknown) {
    const screen = typeof id === 'string' ? screenById(id) : null;
    if (!screen || screen.revokedAt) throw new Refusal(404, 'screen_not_found');
    const { demo, host } = tournament;
    if (!screen.takeoverAllowed) throw new Refusal(409, 'Takeovers are off for this screen');
    // The creator of a demo can always show it on that shop's screens.
    if (demo?.shop === screen.shop && canSimulate(tournament, player)) return { screen, pass: null };
    if (isStaffAt(screen, player)) {
      // Staff rights alone are not enough: the shop that owns the screen must also be the verified
      // host. Staff are refused here even if they hold a pass as well.
      if (host?.shop !== screen.shop || !host.isVerified) throw new Refusal(409, 'host_shop_required');
      return { screen, pass: null };
    }
    const pass = passFor(screen, player, 'takeover', now());
    // A pass without a `tournamentId` counts for any tournament, because the fallback compares the
    // tournament with itself.
    if (!pass || (pass.tournamentId ?? tournament.id) !== tournament.id) {
      throw new Refusal(403, 'You do not have control of this screen.');
    }
    // Pass holders can't push out another tournament that is still running, but a closed one
    // doesn't block them. Staff and demo creators have returned earlier, so they may replace
    // either.
    const shown = screen.takeover && find(screen.takeover.tournamentId);
    if (shown && shown !== tournament && !isClosed(shown)) throw new Refusal(409, 'screen_in_use');
    return { screen, pass };
  }

  http.post('/api/tournament/tournaments/:id/screens', member, allowed('view.settings'), async (c) => {
    const { screenIds, mode, theme } = await bodyFields(c);
    const { tournament, account } = c.var;
    if (isClosed(tournament)) throw new Refusal(409, 'tournament_ended');
    const ids = Array.isArray(screenIds) ? [...new Set<unknown>(screenIds)] : [];
    if (!isWholeBetween(ids.length, 1, SCREENS_MAX)) throw new Refusal(400, 'Pick up to 8 screens.');
    if (!isTakeoverMode(mode)) throw new Refusal(400, 'Say what the screens should show.');
    // `map` checks all screens before the loop changes the first one. If the third of three ids is
    // refused, the other two keep what they show.
    for (const { screen, pass } of ids.map((id) => requireScreen(tournament, account.player, id))) {
      const before = screen.takeover;
      const takeover = { tournamentId: tournament.id, mode, theme: isScreenThemeId(theme) ? theme : null };
      screen.takeover = takeover;
      if (!pass) continue;
      // Compares by identity to find the pass that put up what is showing now. Without the test
      // for `before`, an empty screen could match a pass whose `takeover` is null too.
      const earlier = screen.passes.find(({ shown }) => before && shown.takeover === before);
      // Looks past earlier passes to what staff had put up. If pass A replaced the staff's
      // takeover and pass B now replaces A's, then B inherits the staff's takeover from A, not A's
      // own.
      const byStaff = earlier ? earlier.shown.replaced : before;
      pass.shown.replaced = byStaff?.tournamentId === tournament.id ? byStaff : null;
      pass.shown.takeover = takeover;
      after(pass.endsAt.getTime() - now().getTime(), () => endTakeover(screen, pass));
    }
    return c.body(null, 204);
  });

  /** Both the organizers and the shop's staff can take the tournament off the screen. */
  http.delete('/api/tournament/tournaments/:id/screens/:screen', member, (c) => {
    const tournament = existing(c.req.param('id'));
    const { player } = c.var.account;
    const screen = screenById(c.req.param('screen'));
    // Covers a missing screen, an empty one and one that shows another tournament, so a screen
    // can't be cleared through the wrong tournament.
    if (screen?.takeover?.tournamentId !== tournament.id) throw new Refusal(404, 'screen_not_found');
    if (!may(tournament, player, 'view.settings') && !isStaffAt(screen, player)) {
      throw new Refusal(403, 'You do not have control of this screen.');
    }
    screen.takeover = null;
    return c.body(null, 204);
  });

  http.get('/api/tournament/demo/shops/:shop/screens', member, (c) => {
    const shop = existingShop(c.req.param('shop'));
    const runsDemo = all().some((one) => one.demo?.shop === shop && canSimulate(one, c.var.account.player));
    if (!runsDemo) throw new Refusal(403, 'No demo of yours runs in this shop.');
    return c.json<DemoScreen[]>(
      shop.screens
        .filter(({ revokedAt }) => !revokedAt)
        .map((screen) => ({
          id: screen.id,
          name: screen.name,
          online: isOnline(screen, now()),
          takeoverAllowed: screen.takeoverAllowed,
          takeover: screen.takeover?.mode ?? null,
        })),
    );
  });
}
