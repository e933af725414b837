import './core/styles/index.css';
import './core/theme/theme-store';
import { createRoot } from 'react-dom/client';
import { HashRouter } from 'react-router';
import { App } from './core/app';
import { installCrashHooks } from './core/crashes/crash-reports';
import { restoreSettings } from './core/device/erase-removed';

installCrashHooks();
void restoreSettings();

const root = document.getElementById('root');
if (!root) throw new Error('The page has no place to draw in');
createRoot(root).render(
  <HashRouter>
    <App />
  </HashRouter>,
);
