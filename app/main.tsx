import './core/styles/index.css';
import './core/theme/theme-store';
import { flushSync } from 'react-dom';
import { createRoot } from 'react-dom/client';
import { HashRouter } from 'react-router';
import { careForFields } from '#modules/kit/pieces/field-care';
import { installCrashHooks } from './core/crashes/crash-reports';
import { ignoreStrayPresses } from './core/kit/buttons/stray-presses';
import { App } from './shell/app';

installCrashHooks();
careForFields();
ignoreStrayPresses();

const place = document.getElementById('root');
if (!place) throw new Error('The page has no root element');
const root = createRoot(place);
// Render synchronously: otherwise the first frame of the window would be empty.
flushSync(() =>
  root.render(
    <HashRouter>
      <App />
    </HashRouter>,
  ),
);
// Scripts of other hosts expect the page modules after the page has loaded. Loaded separately, to keep the first paint
// fast.
void import('./core/page-modules/register');
