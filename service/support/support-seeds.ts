/*
 * Defines how a support ticket is kept in memory and creates two sample tickets, one from a player
 * and one from a guest. The samples take the same shape as real requests, including a first
 * message, so the rest of the support code needs no special case for them.
 */
import { randomUUID } from 'node:crypto';
import type { PlayerRecord } from '#shared/api/players';
import type { SupportMessage } from '#shared/api/support-tickets';
import { HOUR_MS } from '#shared/lib/dates';
import type { TicketStatus } from '#shared/support/ticket-labels';
import { randomToken } from '../core/tokens';
import type { Cast } from '../players/players';

export interface StoredTicket {
  readonly id: string;
  readonly subject: string;
  readonly category: string;
  /**
   * Changes with each reply, together with the time of the last update. The list of messages can't
   * be replaced, but it grows.
   */
  status: TicketStatus;
  readonly surface: string;
  readonly appVersion: string;
  /** Null for guests, who only gave an e-mail address. */
  readonly player: PlayerRecord | null;
  /**
   * Empty for players, who are reached through their account.
   */
  readonly contactEmail: string;
  /** The secret part of the URL under which a guest can open the request. */
  readonly guestKey: string;
  readonly createdAt: Date;
  updatedAt: Date;
  readonly screenshot: { type: string; bytes: Uint8Array<ArrayBuffer> } | null;
  /**
   * The additional name is the guest's e-mail address if a guest wrote the message, so it must be
   * removed before a ticket is sent to a client.
   */
  readonly messages: (SupportMessage & { by: string })[];
}

/** Sample tickets for the support queue. */
export function seedTickets(cast: Cast, now: Date): StoredTicket[] {
  // A string stands for a guest's e-mail address, a record for a player.
  const ticket = (
    asks: PlayerRecord | string,
    category: string,
    subject: string,
    body: string,
    hoursAgo: number,
  ): StoredTicket => {
    const at = new Date(now.getTime() - hoursAgo * HOUR_MS);
    const player = typeof asks === 'string' ? null : asks;
    const by = typeof asks === 'string' ? asks : asks.displayName;
    return {
      id: randomUUID(),
      subject,
      category,
      status: 'open',
      surface: 'desktop',
      appVersion: '1.0.5',
      player,
      contactEmail: player ? '' : by,
      guestKey: randomToken(),
      createdAt: at,
      updatedAt: at,
      screenshot: null,
      messages: [
        {
          id: randomUUID(),
          authorKind: player ? 'requester' : 'guest',
          body,
          createdAt: at.toISOString(),
          by,
        },
      ],
    };
  };
  // Oldest first, like the tickets that are added later at the end.
  return [
    ticket(cast.pim, 'bug', 'My dice are too loud', 'Can the microphone roll more quietly?', 20),
    ticket(
      'visitor@moor.example',
      'account',
      'Which e-mail did I use?',
      'I have three. It is none of them.',
      6,
    ),
  ];
}
