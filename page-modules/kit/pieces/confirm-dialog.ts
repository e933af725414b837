import { openModal } from '#modules/kit/dom/open-modal';
import { html } from '#shared/lib/markup';
import { buttonRow } from './button';
import './modal-overlay.css';
import './confirm-dialog.css';

/** Number of dialogs so far, for unique ids. */
let asked = 0;

export interface ConfirmOptions {
  /** Set for actions that can't be undone. */
  danger?: boolean;
  confirmLabel?: string;
  cancelLabel?: string;
  /** Called after the dialog has closed, and before `onConfirm`. */
  onClose?(): void;
}

/** Shows a confirmation dialog. It is appended to `host` outside of what is drawn there, so redraws don't remove it. */
export function confirmDialog(
  host: Element,
  message: unknown,
  options: ConfirmOptions | null | undefined,
  onConfirm: () => void,
): { close(): void } {
  const { danger = false, confirmLabel = 'Confirm', cancelLabel = 'Cancel', onClose } = options ?? {};
  asked += 1;
  const id = `qlmr-question-${asked}`;
  const overlay = document.createElement('div');
  overlay.className = 'qlmr-oh-confirm';
  const dialog = overlay.appendChild(document.createElement('dialog'));
  dialog.className = `qlmr-oh-confirm__card${danger ? ' is-danger' : ''} qlmr-overlay`;
  dialog.setAttribute('role', 'alertdialog');
  dialog.setAttribute('aria-modal', 'true');
  dialog.setAttribute('aria-label', 'Confirm');
  // Screen readers must read the question, too, not only the dialog's label.
  dialog.setAttribute('aria-describedby', id);
  dialog.innerHTML = html`
    <div class="qlmr-overlay__dialog qlmr-overlay__panel qlmr-overlay__panel--narrow">
      <div class="qlmr-overlay__body">
        <div class="qlmr-confirm">
          <p class="qlmr-confirm__title" id="${id}">${message}</p>
          ${buttonRow(
            html`<button type="button" class="qlmr-btn qlmr-btn--ghost" data-confirm="no">${cancelLabel}</button>`,
            html`
              <button type="button" class="qlmr-btn qlmr-btn--${danger ? 'danger qlmr-oh-btn--danger' : 'primary'}" data-confirm="yes">
                ${confirmLabel}
              </button>`,
          )}
        </div>
      </div>
    </div>`.toString();

  let isOpen = true;
  const close = () => {
    if (!isOpen) return;
    isOpen = false;
    end();
    overlay.remove();
    onClose?.();
  };
  overlay.addEventListener('click', ({ target }) => {
    const isBeside = target === overlay || target === dialog;
    const choice =
      target instanceof Element && target.closest<HTMLElement>('[data-confirm]')?.dataset.confirm;
    if (!isOpen || (!choice && !isBeside)) return;
    close();
    if (choice === 'yes') onConfirm();
  });
  host.append(overlay);
  const end = openModal(dialog, close);
  dialog.querySelector<HTMLElement>(`[data-confirm="${danger ? 'no' : 'yes'}"]`)?.focus();
  return { close };
}
