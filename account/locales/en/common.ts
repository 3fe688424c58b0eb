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
  savedAtFirstPress:
    'This may have been saved at your first press already. Check whether your last corrections are in it; if you meant another one, add it again.',
  support: 'Support',
};
