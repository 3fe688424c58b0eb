export { failureText as errorText } from '../../failureText';
