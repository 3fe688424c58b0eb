export default {
  searchCompany: 'কোম্পানি খুঁজুন',
  createCompany: 'কোম্পানি তৈরি করুন',
  editCompany: 'কোম্পানি প্রোফাইল এডিট',
  companyName: 'কোম্পানির নাম',
  changeLogo: 'লোগো বদলান',
  save: 'সেভ',
  noCompanies: 'কোনো কোম্পানি নেই',
  current: 'এখনকার কোম্পানি',
  selectCompany: 'কোম্পানি বেছে নিন',
  newCompanyCreated: 'কোম্পানি তৈরি (stub)',
};
