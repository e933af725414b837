/*
 * Builds complete starting records for tournaments, organizers and entrants out of a few given
 * fields. The tournament and entrant builders spread the given fields over their defaults last, so
 * a given value wins. Creating a tournament also uses the organizer builder for the owner, who
 * becomes the accepted primary host, and draws codes that the tournaments in `others` don't use
 * yet. The result is only returned, so its codes count as taken for the next tournament once the
 * caller has put it into that list.
 */
import { randomUUID } from 'node:crypto';
import type { PlayerRecord } from '#shared/api/players';
import { LOBBY_CODE_LETTERS } from '#shared/lobby/lobby-codes';
import type { TournamentRole } from '#shared/permissions/domains';
import { defaultRoundClock } from '#shared/tournament/clock/round-clock';
import { FORMAT_PRESETS_V2 } from '#shared/tournament/formats/format-presets';
import { freeCode } from '../core/codes';
import { randomToken } from '../core/tokens';
import type { Entrant, Organizer, Tournament } from './tournament';

const JOIN_CODE_LENGTH = 6;
const VIEW_CODE_LENGTH = 4;

/**
 * Generated fields can be given as well: plantTournament passes the id of its seed, which replaces
 * the random one.
 */
export type TournamentDraft = Partial<Tournament> & Pick<Tournament, 'name'>;

/** A new tournament without players, with default settings for everything that the draft doesn't contain. */
export function newTournament(
  draft: TournamentDraft,
  owner: PlayerRecord,
  others: readonly Tournament[],
  now: Date,
): Tournament {
  // The preset is cloned because the format becomes part of the tournament; with a shared object,
  // a change to one tournament's format would alter the preset too. A format from the draft is
  // used as it is.
  const format = draft.format ?? structuredClone(FORMAT_PRESETS_V2.b3b1_ranked.config);
  const { roundMinutes, extraTurns, timerMode } = format;
  return {
    id: randomUUID(),
    status: 'registration',
    gameType: 'DICE_THRONE',
    customGameName: null,
    isUnrated: false,
    startsAt: null,
    createdAt: now,
    playerCap: null,
    format,
    banList: { characters: [], cards: [], rules: [] },
    prizes: [],
    customFields: [],
    requireApproval: true,
    lateRegistration: false,
    allowSelfLeave: true,
    resultConfirmMode: 'single',
    checkIn: 'unused',
    joinCode: freeCode(LOBBY_CODE_LETTERS, JOIN_CODE_LENGTH, (code) =>
      others.some(({ joinCode }) => joinCode === code),
    ),
    viewCode: freeCode('0123456789', VIEW_CODE_LENGTH, (code) =>
      others.some(({ viewCode }) => viewCode === code),
    ),
    ownerKey: randomToken(),
    helperKeys: [],
    staff: [{ ...newOrganizer(owner, 'host', now), isPrimary: true, isPending: false }],
    host: null,
    event: null,
    bringsEvent: false,
    entryFeeCents: null,
    entries: [],
    entrants: [],
    teams: [],
    waitlist: [],
    rounds: [],
    roundCount: null,
    groups: null,
    cut: null,
    clock: defaultRoundClock({ roundMinutes, extraTurns, mode: timerMode }),
    roundMinutes,
    view: {
      layout: 'pairings',
      showMatches: true,
      showStandings: false,
      showTopTable: false,
      showSponsors: false,
      pinnedAnnouncement: null,
    },
    branding: {
      bannerUrl: null,
      iconUrl: null,
      sponsorUrls: [],
      tagline: '',
      accent: 'cyan',
      useShopBranding: false,
      sponsorSlides: false,
    },
    announcements: [],
    demo: null,
    ...draft,
  };
}

/** An organizer who hasn't accepted the invitation yet. */
export function newOrganizer(player: PlayerRecord, role: TournamentRole, invitedAt: Date): Organizer {
  // Pending is the default here, so callers who add staff that has already accepted must override
  // isPending on the result, as newTournament does for the host.
  return { player, role, grants: { add: [], remove: [] }, isPrimary: false, isPending: true, invitedAt };
}

/** An approved guest, with defaults for all fields that aren't given. */
export function newEntrant(given: Partial<Entrant> & Pick<Entrant, 'name'>): Entrant {
  // A key that is present in `given` with the value undefined still replaces its default, so leave
  // out what isn't known.
  return {
    id: randomUUID(),
    player: null,
    isWalkIn: false,
    isBot: false,
    roster: [],
    lockedHeroes: [],
    playedHeroes: [],
    isApproved: true,
    isCheckedIn: false,
    isDropped: false,
    seed: null,
    customValues: {},
    contactEmail: '',
    claimCode: null,
    ...given,
  };
}
