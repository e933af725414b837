import { bindForm } from './bind-form';
import { formHtml } from './form-markup';
import { bindGames, gamesStepHtml } from './games-step';
import { bannerHtml, bindBanner } from './verify-banner';
import { bindVerify, verifyStepHtml } from './verify-step';
import '#modules/kit/pieces/form-message.css';
import '#modules/kit/pieces/notice.css';
import '#modules/kit/pieces/spinner.css';
import './signup.css';

/**
 * The sign-up screens. Each has a function that returns its markup and one that adds its behaviour. They make no
 * requests: the host does everything else in its hooks.
 */
export const signup = {
  formHtml,
  bindForm,
  gamesStepHtml,
  bindGames,
  verifyStepHtml,
  bindVerify,
  bannerHtml,
  bindBanner,
};
