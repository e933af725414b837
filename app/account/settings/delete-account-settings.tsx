/*
 * Leads the player through deleting the account in three steps: an offer, an explanation of what
 * is erased and kept, and a form that asks for the password and a confirmation word. One state
 * value decides which step is rendered. The request goes through the auth store inside `run`,
 * which supplies the busy flag and the error shown in the form. After success the player is sent
 * to the start page.
 */
import { useState } from 'react';
import { useNavigate } from 'react-router';
import { ACCOUNT_DELETION_COPY as COPY, deletionConfirmValid } from '#shared/account/deletion';
import { PASSWORD_MAX } from '#shared/account/signup-fields';
import { classNames } from '#shared/lib/class-names';
import { useTask } from '../../core/async/use-task';
import { takeFocus } from '../../core/dom/tab-stops';
import { Form } from '../../core/kit/fields/form';
import { TextField } from '../../core/kit/fields/text-field';
import { FormMessage } from '../../core/kit/notices/form-message';
import { useAuthStore } from '../../core/session/auth-store';
import { SettingsRow, SettingsSection } from './settings-frame';
import './delete-account-settings.css';

/**
 * Limits only how much can be typed. Whether the word is the right one is decided by
 * `deletionConfirmValid`.
 */
const WORD_MAX = 16;

interface SettingsBulletListProps {
  title: string;
  items: readonly string[];
  /**
   * 'red' adds a class for emphasis, 'muted' leaves the list in its basic style.
   */
  tone: 'red' | 'muted';
}

/**
 * The texts serve as React keys, so the items of one list must differ from each other.
 */
export function SettingsBulletList({ title, items, tone }: SettingsBulletListProps) {
  return (
    <div className={classNames('qlmr-set-list', tone === 'red' && 'is-red')}>
      <h3>{title}</h3>
      <ul>
        {items.map((item) => (
          <li key={item}>{item}</li>
        ))}
      </ul>
    </div>
  );
}

export function DeleteAccountSettings() {
  const navigate = useNavigate();
  // Moves from 'idle' to 'explain' to 'confirm'. Back returns to 'explain', and Cancel or closing
  // the form returns to 'idle'. Each change removes the button that was just pressed, which is why
  // the containers of the later two steps receive `takeFocus` as their ref.
  const [step, setStep] = useState<'idle' | 'explain' | 'confirm'>('idle');
  const [password, setPassword] = useState('');
  const [word, setWord] = useState('');
  const { isBusy, error, setError, run } = useTask('Could not delete the account. Try again shortly.');

  // Clears the fields as well as the step, so the typed password does not stay in the state and a
  // later attempt starts empty.
  function cancel(): void {
    setStep('idle');
    setPassword('');
    setWord('');
    setError(null);
  }

  function submit(): void {
    // The same condition disables the submit button. Repeating it here keeps the request from
    // depending on the state of the button.
    if (!deletionConfirmValid(password, word)) return;
    void run(async () => {
      const result = await useAuthStore.getState().deleteAccount(password);
      // A refusal arrives as a result and not as an exception. Throwing turns it into a failure of
      // the task and keeps the navigation below from being reached.
      if (!result.ok) throw new Error(result.error);
      // Deleting the account has ended the session. Go to the start page, where the next player to sign in should
      // begin.
      navigate('/');
    });
  }

  return (
    <SettingsSection id="account" title="Account" desc="Manage your Quillmoor account." icon="user">
      {step === 'idle' && (
        <SettingsRow label={COPY.title} desc={COPY.summary}>
          <button type="button" className="qlmr-btn qlmr-btn--danger" onClick={() => setStep('explain')}>
            {COPY.title}
          </button>
        </SettingsRow>
      )}
      {step === 'explain' && (
        <SettingsRow label={COPY.title} stack>
          <SettingsBulletList {...COPY.erased} tone="red" />
          <SettingsBulletList {...COPY.kept} tone="muted" />
          <p>{COPY.consequences}</p>
          <div ref={takeFocus} className="qlmr-actions">
            <button type="button" className="qlmr-btn qlmr-btn--ghost" onClick={cancel}>
              Cancel
            </button>
            <button type="button" className="qlmr-btn qlmr-btn--danger" onClick={() => setStep('confirm')}>
              {COPY.continueButton}
            </button>
          </div>
        </SettingsRow>
      )}
      {step === 'confirm' && (
        <SettingsRow label={COPY.title} desc={COPY.confirmPrompt} stack>
          <div ref={takeFocus}>
            <Form className="qlmr-set-delete" isBusy={isBusy} onSubmit={submit} onClose={cancel}>
              <TextField
                label={COPY.passwordLabel}
                type="password"
                name="password"
                autoComplete="current-password"
                maxLength={PASSWORD_MAX}
                value={password}
                onChange={setPassword}
              />
              <TextField
                label={COPY.wordLabel}
                name="word"
                autoComplete="off"
                maxLength={WORD_MAX}
                value={word}
                onChange={setWord}
              />
              <FormMessage tone="error" isWaiting={isBusy}>
                {error}
              </FormMessage>
              <div className="qlmr-actions">
                <button
                  type="button"
                  className="qlmr-btn qlmr-btn--ghost"
                  disabled={isBusy}
                  onClick={() => {
                    // The error belongs to the attempt just made and would otherwise still be
                    // there when the player comes forward again. Password and word are kept,
                    // unlike in `cancel`.
                    setError(null);
                    setStep('explain');
                  }}
                >
                  Back
                </button>
                <button
                  type="submit"
                  className="qlmr-btn qlmr-btn--danger"
                  disabled={isBusy || !deletionConfirmValid(password, word)}
                >
                  {isBusy ? 'Please wait...' : COPY.submitButton}
                </button>
              </div>
            </Form>
          </div>
        </SettingsRow>
      )}
    </SettingsSection>
  );
}
