export default {
  searchCompany: 'Search companies',
  createCompany: 'Create company',
  editCompany: 'Edit company profile',
  companyName: 'Company name',
  changeLogo: 'Change logo',
  save: 'Save',
  noCompanies: 'No companies',
};
