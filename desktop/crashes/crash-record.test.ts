/*
 * Checks that crash records leave the computer without the user's home directory and name, and
 * within the length limits.
 */
import { expect, test } from 'vitest';
import { buildCrashRecord, scrubUserPaths } from './crash-record';

test.each([
  ['/home/user1', 'user1', 'at /home/user1/app/main.js:1', 'at ~/app/main.js:1'],
  ['/home/user1', 'user1', '/HOME/USER1/app of User1', '~/app of <user>'],
  ['C:\\Users\\user1', 'user1', 'C:\\Users\\user1\\app', '~\\app'],
  ['C:\\Users\\user1', 'user1', 'file:///c:/users/user1/app', 'file:///~/app'],
  ['/home/ann lee (x)', 'ann lee (x)', 'file:///home/ann%20lee%20(x)/app', 'file://~/app'],
  ['/home/al', 'al', 'also /home/al/app', 'also ~/app'],
  ['/', '', 'at /app/main.js', 'at /app/main.js'],
])('with the home directory %s and the user name %j, %j becomes %j', (home, userName, text, scrubbed) => {
  expect(scrubUserPaths(text, home, userName)).toBe(scrubbed);
});

test('personal data is removed from all fields, which are cut to the maximum lengths of the service', () => {
  const environment = {
    appVersion: '1.2.3',
    platform: 'linux',
    osRelease: '6.1',
    browserVersion: '',
    home: '/home/user1',
    userName: 'user1',
  };
  const input = {
    name: '',
    message: `/home/user1${'x'.repeat(600)}`,
    stack: 'y'.repeat(5000),
    route: '/game/abc?x=1#y',
  };
  // Paths are replaced before the text is cut: "~" and 499 of the 600 letters make up the limit of
  // 500.
  expect(buildCrashRecord('id', input, environment)).toEqual({
    installId: 'id',
    appVersion: '1.2.3',
    name: 'Error',
    platform: 'linux',
    osRelease: '6.1',
    electronVersion: '',
    message: `~${'x'.repeat(499)}`,
    stack: 'y'.repeat(4000),
    route: '/game/abc',
  });
});
