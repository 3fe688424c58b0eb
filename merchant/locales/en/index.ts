import accounting from './accounting';
import adSpend from './adSpend';
import advancedSettings from './advancedSettings';
import ana15 from './ana15';
import analytics from './analytics';
import app from './app';
import auth from './auth';
import automation from './automation';
import bugReports from './bugReports';
import bundles from './bundles';
import calc from './calc';
import campaigns from './campaigns';
import chat from './chat';
import checkout from './checkout';
import classicReports from './classicReports';
import common from './common';
import company from './company';
import confirmations from './confirmations';
import contacts from './contacts';
import couriers from './couriers';
import crossSell from './crossSell';
import customerIntelligence from './customerIntelligence';
import dialer from './dialer';
import followups from './followups';
import functionController from './functionController';
import funnels from './funnels';
import header from './header';
import home from './home';
import hrm from './hrm';
import inbox from './inbox';
import incompleteConversion from './incompleteConversion';
import inventory from './inventory';
import ivr from './ivr';
import language from './language';
import messages from './messages';
import myActivities from './myActivities';
import nav from './nav';
import netProfit from './netProfit';
import newUpdate from './newUpdate';
import odm from './odm';
import opsQueue from './opsQueue';
import orders from './orders';
import payments from './payments';
import products from './products';
import publicTracking from './publicTracking';
import returns from './returns';
import settings from './settings';
import settlements from './settlements';
import shell from './shell';
import shipping from './shipping';
import smartImport from './smartImport';
import tellysales from './tellysales';
import theme from './theme';
import upsell from './upsell';
import upsellStatus from './upsellStatus';
import user from './user';
import wallet from './wallet';
import websites from './websites';
import wfa from './wfa';
import woo from './woo';
import wooImport from './wooImport';

/** The CRM's English texts: the reference for all other languages, and the fallback for their missing texts. */
export default {
  accounting,
  adSpend,
  advancedSettings,
  ana15,
  analytics,
  app,
  auth,
  automation,
  bugReports,
  bundles,
  calc,
  campaigns,
  chat,
  checkout,
  classicReports,
  common,
  company,
  confirmations,
  contacts,
  couriers,
  crossSell,
  customerIntelligence,
  dialer,
  followups,
  functionController,
  funnels,
  header,
  home,
  hrm,
  inbox,
  incompleteConversion,
  inventory,
  ivr,
  language,
  messages,
  myActivities,
  nav,
  netProfit,
  newUpdate,
  odm,
  opsQueue,
  orders,
  payments,
  products,
  publicTracking,
  returns,
  settings,
  settlements,
  shell,
  shipping,
  smartImport,
  tellysales,
  theme,
  upsell,
  upsellStatus,
  user,
  wallet,
  websites,
  wfa,
  woo,
  wooImport,
};
