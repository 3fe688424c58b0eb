import accountHome from './accountHome';
import badgeSetting from './badgeSetting';
import common from './common';
import functionController from './functionController';
import invoices from './invoices';
import jobs from './jobs';
import login from './login';
import menu from './menu';
import security from './security';
import shop from './shop';
import signup from './signup';
import support from './support';
import verification from './verification';

export default {
  common,
  support,
  signup,
  verification,
  login,
  functionController,
  accountHome,
  security,
  menu,
  badgeSetting,
  shop,
  jobs,
  invoices,
};
