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
 * The screens on which an account is created: each as markup, and as the behaviour of that markup once it stands in
 * a page. They know no service; whatever happens outside them happens in the hooks of their host.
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
