/*
 * Fires load and error events by hand at a rendered portrait and checks what is shown after each
 * one. The helper returns functions for the address and the events, so that each step works on the
 * current DOM.
 */
import { act } from 'react';
import { expect, test } from 'vitest';
import { render } from '../../../core/testing/render';
import { setPackPortraitHeroes } from '../../assets/pack-portraits';
import { HeroPortrait } from './hero-portrait';

function drawPortrait(props: { slug: string; variant?: 'mask' }) {
  const { host } = render(<HeroPortrait name="Shadow Thief" {...props} />);
  return {
    host,
    // The picture is looked up again at each call, as it is gone after the last failure. Null
    // means that none is shown.
    address: () => host.querySelector('img')?.getAttribute('src') ?? null,
    // act applies the state changes of the handlers before the next expectation runs.
    settle: (event: 'load' | 'error') =>
      act(() => host.querySelector('img')?.dispatchEvent(new Event(event))),
  };
}

test('both file types are tried, then the silhouette is shown until the pack changes', () => {
  const { host, address, settle } = drawPortrait({ slug: 'shadow-thief' });
  expect(address()).toMatch(/portrait\.jpg$/);
  settle('error');
  expect(address()).toMatch(/portrait\.png$/);
  settle('error');
  expect(address()).toBeNull();
  const silhouette = host.querySelector<HTMLElement>('.qlmr-hero-sil[role="img"]');
  expect(silhouette?.getAttribute('aria-label')).toBe('Shadow Thief');
  expect(silhouette?.style.getPropertyValue('--sil-dark')).toMatch(
    /shadow-thief\/silhouette\/tile-dark\.svg/,
  );

  act(() => setPackPortraitHeroes(['shadow-thief']));
  expect(address()).toMatch(/portrait\.jpg$/);
});

test('the silhouette behind the picture disappears when the picture is loaded', () => {
  const { host, settle } = drawPortrait({ slug: 'monk', variant: 'mask' });
  const silhouette = host.querySelector('.qlmr-hero-sil--mask');
  expect(silhouette?.classList).not.toContain('is-loaded');
  settle('load');
  expect(silhouette?.classList).toContain('is-loaded');
});

// No error event is fired here: the letter has to be there at the first render, without a picture
// being tried.
test('an invalid slug shows the first letter of the name', () => {
  const { host } = drawPortrait({ slug: 'No Hero!' });
  expect(host.textContent).toBe('S');
});
