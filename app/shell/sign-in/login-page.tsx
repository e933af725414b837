/*
 * Shows one of four forms in a panel: sign-in, sign-up, reset link or restore question. The page
 * holds what is typed into the first three, because a form is unmounted when another takes its
 * place. The auth store can overrule the chosen form with the restore question. Support and legal
 * dialogs open beside the column, so the form below stays mounted.
 */
import { AnimatePresence } from 'motion/react';
import { startTransition, useState } from 'react';
import type { LegalDocumentKey } from '#shared/api/legal';
import { useLogoUrl } from '../../content/assets/use-logo-url';
import { Panel } from '../../core/kit/layout/panel';
import { Scenery } from '../../core/kit/scenery/scenery';
import { inPart, pageInPart } from '../../core/parts/in-part';
import { useAuthStore } from '../../core/session/auth-store';
import type { SignupDraft } from './forms/create-account';
import { type LoginMode, ModeSwitch } from './forms/mode-switch';
import { ResetForm } from './forms/reset-form';
import { RestoreQuestion } from './forms/restore-question';
import { NO_CREDENTIALS, SignInForm } from './forms/sign-in-form';
import { PageFoot } from './page-foot';
import { SupportedGames } from './supported-games';
import './login-page.css';

const CreateAccount = pageInPart(() => import('./forms/create-account'), 'CreateAccount');
const LegalDocModal = inPart(() => import('./legal/legal-doc-modal'), 'LegalDocModal');
const ContactSupportModal = inPart(
  () => import('../../account/support/contact-support-modal'),
  'ContactSupportModal',
);

/** The page for players who aren't signed in. */
export function LoginPage() {
  // While a restore is pending, it takes precedence over `mode`. Once it is cleared, the form
  // chosen before appears again.
  const isRestoring = useAuthStore((store) => store.pendingRestore !== null);
  const [mode, setMode] = useState<LoginMode>('login');
  // Drafts kept inside the forms would be lost with every switch.
  const [credentials, setCredentials] = useState(NO_CREDENTIALS);
  const [signupDraft, setSignupDraft] = useState<SignupDraft>({});
  const [resetEmail, setResetEmail] = useState('');
  const [isSupportOpen, setSupportOpen] = useState(false);
  const [legalDocument, setLegalDocument] = useState<LegalDocumentKey | null>(null);

  // This value is also the key of the element around the form. A change replaces that element, and
  // its ref then focuses a field of the new form.
  const form = isRestoring ? 'restore' : mode;
  const show = (next: LoginMode) => {
    // The error is kept in the store and not in a form, so without this the next form would show
    // the error of the last one.
    useAuthStore.getState().clearError();
    // If the code of the next form is still being loaded, a transition lets the current form stay
    // on screen in the meantime.
    startTransition(() => setMode(next));
  };

  // `AnimatePresence` keeps a closed dialog until its exit animation has ended and tells the two
  // apart by their keys.
  return (
    <main className="qlmr-login" data-form={form}>
      <Scenery />
      <div className="qlmr-login__column">
        <Logo />
        <SupportedGames />
        <Panel accent="arena" padding="lg" className="qlmr-login__panel">
          {(form === 'login' || form === 'register') && <ModeSwitch mode={form} onChange={show} />}
          <div key={form} ref={focusFirstControl}>
            {form === 'restore' && (
              <RestoreQuestion onCancel={() => setCredentials({ ...credentials, password: '' })} />
            )}
            {form === 'register' && (
              <CreateAccount draft={signupDraft} onChange={setSignupDraft} onOpenLegal={setLegalDocument} />
            )}
            {form === 'forgot' && (
              <ResetForm email={resetEmail} onChange={setResetEmail} onBack={() => show('login')} />
            )}
            {form === 'login' && (
              <SignInForm
                credentials={credentials}
                onChange={setCredentials}
                onForgot={() => show('forgot')}
              />
            )}
          </div>
        </Panel>
        <PageFoot onContactSupport={() => setSupportOpen(true)} />
      </div>
      <AnimatePresence>
        {isSupportOpen && <ContactSupportModal key="support" onClose={() => setSupportOpen(false)} />}
        {legalDocument && (
          <LegalDocModal key="legal" document={legalDocument} onClose={() => setLegalDocument(null)} />
        )}
      </AnimatePresence>
    </main>
  );
}

function Logo() {
  return (
    <h1 className="qlmr-login__logo">
      <img src={useLogoUrl()} alt="Quillmoor" />
    </h1>
  );
}

/** Focuses the first empty field of a form when it appears. */
function focusFirstControl(form: HTMLElement | null) {
  // The selector matches only inputs that have a placeholder and no text. With a name already
  // typed, the password gets the focus. If nothing matches, the first input or button is taken, as
  // in a form with only buttons.
  const empty = form?.querySelector<HTMLElement>('input:placeholder-shown');
  (empty ?? form?.querySelector<HTMLElement>('input, button'))?.focus();
}
