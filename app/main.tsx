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
if (!place) throw new Error('The page has no place to draw in');
const root = createRoot(place);
// Drawn while the script runs, the page is there in the window's first frame, which would be empty otherwise.
flushSync(() =>
  root.render(
    <HashRouter>
      <App />
    </HashRouter>,
  ),
);
// Other scripts look for the page modules once the page has loaded. The first picture doesn't wait for them.
void import('./core/page-modules/register');
