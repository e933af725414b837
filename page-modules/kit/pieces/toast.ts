import type { Message } from './notices';
import './toast.css';

const TOAST_MS = 8000;

/** Shows a message above the page, for results whose place in the page no longer exists. */
export function toast({ tone, text }: Message): void {
  document.querySelector('.qlmr-said')?.remove();
  const said = document.createElement('p');
  said.className = `qlmr-said qlmr-said--${tone}`;
  said.setAttribute('role', tone === 'error' ? 'alert' : 'status');
  said.popover = 'manual';
  said.textContent = text;
  document.body.append(said);
  if ('showPopover' in said) said.showPopover();
  setTimeout(() => said.remove(), TOAST_MS);
}
