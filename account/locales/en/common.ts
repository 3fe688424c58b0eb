export default {
  lightMode: 'Light mode',
  darkMode: 'Dark mode',
  language: 'Language',
  langEn: 'English',
  langBn: 'বাংলা',
  email: 'Email',
  password: 'Password',
  logIn: 'Log in',
  continue: 'Continue',
  change: 'Change',
  somethingWentWrong: 'Something went wrong',
  support: 'Support',
};
