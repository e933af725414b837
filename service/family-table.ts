import { emailVerification } from './accounts/email-verification';
import { myAccount } from './accounts/my-account';
import { passwordReset } from './accounts/password-reset';
import { signIn } from './accounts/sign-in';
import { signUp } from './accounts/sign-up';
import { achievements } from './achievements/achievements';
import { ADMIN_FAMILIES } from './admin/admin-families';
import type { Family } from './core/family';
import { cards } from './families/cards/cards';
import { clientErrors } from './families/client-errors';
import { conversations } from './families/conversations/conversations';
import { messages } from './families/conversations/messages';
import { evidenceRequests } from './families/evidence-requests';
import { feeds } from './families/feeds/feeds';
import { friends } from './families/friends';
import { heroImages } from './families/hero-images/hero-images';
import { heroTiers } from './families/hero-tiers';
import { homeFeed } from './families/home-feed';
import { liveGames } from './families/live-games';
import { lobbyInvites } from './families/lobby-invites';
import { lookingForGroup } from './families/looking-for-group';
import { packs } from './families/packs/packs';
import { reviews } from './families/reviews';
import { rules } from './families/rules/rules';
import { rulesSite } from './families/rules/rules-site';
import { safetyConsent } from './families/safety-consent';
import { sampleData } from './families/sample-data';
import { socialSummary } from './families/social-summary';
import { supportTickets } from './families/support-tickets';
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
import { replays } from './replays/replays';
import { reports } from './reports/reports';
import { matchWatching } from './rooms/match-watching';
import { matches } from './rooms/matches';
import { peerSignalling } from './rooms/peer-signalling';
import { SHOP_FAMILIES } from './shops/shop-families';
import { tournaments } from './tournaments/tournaments';

/**
 * Everything that the service answers: a new family of calls is one file and its line here. What a family needs of
 * others it uses itself, so the order is free.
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
