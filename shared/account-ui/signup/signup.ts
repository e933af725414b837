import { bindForm } from './bind-form';
import { formHtml } from './form-markup';
import { bindGames, gamesStepHtml } from './games-step';
import { bannerHtml, bindBanner } from './verify-banner';
import { bindVerify, verifyStepHtml } from './verify-step';
import '#shared/ui/kit/form-message.css';
import '#shared/ui/kit/notice.css';
import '#shared/ui/kit/spinner.css';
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
