export default {
  navigation: 'Navigation',
  home: 'Home',
  shop: 'Shop',
  jobs: 'Job',
  invoices: 'Invoices',
  expand: 'Expand sidebar',
  collapse: 'Collapse sidebar',
  visitSite: 'Visit site',
  badgeSetting: 'Badge setting',
};
