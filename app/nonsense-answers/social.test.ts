/*
 * Lists for testAnswers the requests of the social page, of one house with its management tabs,
 * and of a chat. Addresses in the object have one list each; the pairs repeat some of them with a
 * shorter list.
 */
import { visitAsAdmin } from '../../service/testing/visitors';
import { testAnswers } from '../nonsense-answers';

/**
 * Management tabs combine this path with one below it, such as /api/groups/critical-misses/bans.
 * The feed is the exception: its path starts with /api/feeds/house.
 */
const HOUSE = '/api/groups/critical-misses';

// The settings tab appears only among the pairs, with HOUSE as its single request.
testAnswers(
  await visitAsAdmin(),
  {
    '/social': ['/api/feeds', '/api/feeds/topic/general/posts', '/api/social/summary'],
    '/social?tab=friends': ['/api/social/summary'],
    '/social?tab=lfg': ['/api/lobbies?visibility=public&available=true', '/api/social/summary'],
    '/social?tab=houses': [
      '/api/groups/mine',
      '/api/groups/stats',
      '/api/me/house-invites',
      '/api/social/summary',
    ],
    '/social/houses/browse': ['/api/groups/mine', '/api/groups?sort=members&limit=24&paged=1'],
    '/social/houses/critical-misses': [HOUSE, `${HOUSE}/announcements`, `${HOUSE}/events`],
    '/social/houses/critical-misses/manage': [HOUSE, `${HOUSE}/invites`],
    '/social/houses/critical-misses/manage?sub=announcements': [HOUSE, `${HOUSE}/announcements`],
    '/social/houses/critical-misses/manage?sub=events': [HOUSE, `${HOUSE}/events`],
    '/social/houses/critical-misses/manage?sub=feed': [HOUSE, '/api/feeds/house/critical-misses/posts'],
    '/social/houses/critical-misses/manage?sub=bans': [HOUSE, `${HOUSE}/bans`],
  },
  [
    ['/social', ['/api/feeds']],
    ['/social/houses/critical-misses', [HOUSE]],
    ['/social/houses/critical-misses/manage', [HOUSE]],
    ['/social/houses/critical-misses/manage?sub=settings', [HOUSE]],
    ['/social/chats/thursday-night', ['/api/conversations/thursday-night']],
  ],
);
