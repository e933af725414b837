import { emailVerification } from './accounts/email-verification';
import { myAccount } from './accounts/my-account';
import { passwordReset } from './accounts/password-reset';
import { signIn } from './accounts/sign-in';
import { signUp } from './accounts/sign-up';
import { achievements } from './achievements/achievements';
import { ADMIN_FAMILIES } from './admin/admin-families';
import { cards } from './content/cards/cards';
import { heroImages } from './content/hero-images/hero-images';
import { heroTiers } from './content/hero-tiers';
import { packs } from './content/packs/packs';
import { rules } from './content/rules/rules';
import { rulesSite } from './content/rules/rules-site';
import type { Family } from './core/family';
import { HOUSE_FAMILIES } from './houses/house-families';
import { deckBoards } from './leaderboards/deck-boards';
import { heroBoards } from './leaderboards/hero-boards';
import { playerBoards } from './leaderboards/player-boards';
import { legal } from './legal/legal';
import { tournamentCommands } from './live-tournaments/tournament-commands';
import { arenaFacts } from './play/arena-facts';
import { decks } from './play/decks';
import { drafts } from './play/drafts';
import { lobbyCalls } from './play/lobby-calls';
import { lobbyCommands } from './play/lobby-commands';
import { quickMatch } from './play/quick-match';
import { sampleLobbies } from './play/sample-lobbies';
import { playerStats } from './players/player-stats';
import { profileSummaries } from './players/profile-summaries';
import { profiles } from './players/profiles';
import { reviews } from './players/reviews';
import { replays } from './replays/replays';
import { evidenceRequests } from './reports/evidence-requests';
import { reports } from './reports/reports';
import { safetyConsent } from './reports/safety-consent';
import { liveGames } from './rooms/live-games';
import { matchWatching } from './rooms/match-watching';
import { matches } from './rooms/matches';
import { peerSignalling } from './rooms/peer-signalling';
import { sampleData } from './sample-data';
import { SHOP_FAMILIES } from './shops/shop-families';
import { conversations } from './social/conversations/conversations';
import { messages } from './social/conversations/messages';
import { feeds } from './social/feeds/feeds';
import { friends } from './social/friends';
import { homeFeed } from './social/home-feed';
import { lobbyInvites } from './social/lobby-invites';
import { lookingForGroup } from './social/looking-for-group';
import { socialSummary } from './social/social-summary';
import { clientErrors } from './support/client-errors';
import { guestPages } from './support/guest-pages';
import { supportTickets } from './support/support-tickets';
import { tournaments } from './tournaments/tournaments';

/**
 * All families of the service; see `Family` in `core/family.ts`. The order doesn't matter, since `use` starts a family
 * when another one needs it.
 */
export const FAMILIES: readonly Family[] = [
  achievements,
  arenaFacts,
  cards,
  clientErrors,
  conversations,
  deckBoards,
  decks,
  drafts,
  emailVerification,
  evidenceRequests,
  feeds,
  lobbyInvites,
  friends,
  guestPages,
  heroBoards,
  heroImages,
  heroTiers,
  homeFeed,
  legal,
  liveGames,
  lobbyCalls,
  lobbyCommands,
  lookingForGroup,
  matches,
  matchWatching,
  messages,
  myAccount,
  packs,
  passwordReset,
  peerSignalling,
  playerStats,
  playerBoards,
  profileSummaries,
  profiles,
  quickMatch,
  replays,
  reports,
  reviews,
  rules,
  rulesSite,
  safetyConsent,
  sampleData,
  sampleLobbies,
  signIn,
  signUp,
  socialSummary,
  supportTickets,
  tournamentCommands,
  tournaments,
  ...HOUSE_FAMILIES,
  ...ADMIN_FAMILIES,
  ...SHOP_FAMILIES,
];
