/*
 * Checks conversations and the post feed in browser windows. The first test lets two windows talk
 * to each other until one player is removed, the second measures positions in a chat of 400
 * messages while a bare socket connection writes to it, and the third walks back through the
 * browser history. `messages` and `messageBox` find the same two places in whichever window they
 * are given.
 */
import type { Page } from 'playwright-core';
import type { Socket } from 'socket.io-client';
import { expect, test } from 'vitest';
import { fillLongChat } from '../service/testing/long-chat';
import { connect, signInAs, startTestService } from '../service/testing/visitors';
import { follow, visit } from './pages';
import { openWindow } from './windows';

const messages = (page: Page) => page.getByRole('region', { name: 'Messages' });
const messageBox = (page: Page) => page.getByRole('textbox', { name: 'Message' });

test('two players chat with a mention and a shared shop, and a refused message stays in the field', async () => {
  const service = await startTestService();
  const [juniper, marlo] = await Promise.all([
    openWindow(service, 'JuniperVale'),
    openWindow(service, 'MarloTinderbox'),
  ]);

  await visit(juniper, '/social/chats/new', 'THE SOCIAL HUB');
  await juniper.getByLabel('Chat name').fill('Dice talk');
  await juniper.getByRole('checkbox', { name: 'MarloTinderbox' }).check();
  await juniper.getByRole('button', { name: 'Create Chat' }).click();
  await messages(juniper).getByText('No messages yet.').waitFor();
  // Nothing has clicked the message field, so the typing arrives there only if the new chat has
  // put the focus in it.
  await juniper.keyboard.type('Tea is ready, @mar');
  await juniper.getByRole('option', { name: 'MarloTinderbox' }).waitFor();
  await juniper.keyboard.press('Tab');
  // Both at once, because the notification disappears after a few seconds.
  await Promise.all([marlo.getByText('JuniperVale mentioned you').click(), juniper.keyboard.press('Enter')]);
  await messages(juniper).getByText('@MarloTinderbox').waitFor();

  await messages(marlo).getByText('Tea is ready, @MarloTinderbox').waitFor();
  await marlo.getByRole('button', { name: 'Share' }).click();
  await marlo.getByRole('button', { name: 'Shop', exact: true }).click();
  await marlo.keyboard.type('lantern');
  await marlo.getByRole('button', { name: /^The Crooked Lantern/ }).click();
  await marlo.keyboard.type('has biscuits');
  await marlo.keyboard.press('Enter');
  const card = messages(juniper).getByRole('link', { name: 'The Crooked Lantern' });
  expect(await card.getAttribute('href')).toBe('#/local-shops/crooked-lantern');

  await juniper.getByRole('button', { name: 'Kick MarloTinderbox' }).click();
  // The button goes away once the member is gone. Without this wait, the next message could be
  // sent before the removal and be accepted.
  await juniper.getByRole('button', { name: 'Kick MarloTinderbox' }).waitFor({ state: 'detached' });
  await messageBox(marlo).fill('Was it the biscuits?');
  await marlo.keyboard.press('Enter');
  await marlo.getByRole('alert').getByText('You are not in this conversation.').waitFor();
  expect(await messageBox(marlo).inputValue()).toBe('Was it the biscuits?');
});

test('a long chat opens at its end, and keeps its scroll position while others write', async () => {
  const service = await startTestService();
  const id = fillLongChat(service, 400);
  const juniper = await openWindow(service, 'JuniperVale');
  await follow(juniper, `/social/chats/${id}`);
  // The word boundary keeps number 36 from matching "Message 365".
  const message = (number: number) => messages(juniper).getByText(new RegExp(`Message ${number}\\b`));
  await message(400).waitFor();
  const top = async (number: number) => (await message(number).boundingBox())?.y;
  const end = (await messages(juniper).boundingBox()) ?? { y: 0, height: 0 };
  // The top of the last message must lie within the lowest 100 pixels of the box or below them.
  // For a box at 80 with a height of 600, that means beyond 580.
  expect(await top(400)).toBeGreaterThan(end.y + end.height - 100);

  // A negative offset works only in a box whose scrolling starts at its end, so this moves 1200
  // pixels up from the newest message. The instant behaviour matters because a smooth scroll would
  // still be moving when `place` is measured.
  await messages(juniper).evaluate((box) => box.scrollTo({ top: -1200, behavior: 'instant' }));
  const place = await top(365);
  // The other player needs no window here; a socket with their token is enough to send a message.
  const marlo: Socket = await connect(service, signInAs(service, 'MarloTinderbox').token);
  await marlo.emitWithAck('chat:group:send', { conversationId: id, text: 'Anybody there?' });
  const news = juniper.getByRole('button', { name: 'New messages' });
  await news.waitFor();
  // Exact equality is intended: if the new message pushed the list by its own height, the two
  // positions would differ.
  expect(await top(365)).toBe(place);
  await news.click();
  await news.waitFor({ state: 'detached' });
});

test('Back goes from a post to its feed, and then to the previous screen', async () => {
  const service = await startTestService();
  const page = await openWindow(service, 'JuniperVale');
  const back = () => page.evaluate(() => history.back());
  // Visited first so that the history has an earlier screen for the second step back.
  await visit(page, '/social/houses/browse', 'BROWSE HOUSES');
  await follow(page, '/social');
  const post = page.getByRole('button', { name: /^House rules of this place/ });
  await post.click();
  await page.getByRole('heading', { name: 'Comments' }).waitFor();
  // Opening the post must have added a history entry of its own. Otherwise this step would already
  // leave the feed, and `post` would not appear again.
  await back();
  await post.waitFor();
  await back();
  await page.getByLabel('Search Houses').waitFor();
});
