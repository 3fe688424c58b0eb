import { accountOrigin } from '../common/accountOrigin';

document.title = `Brimvale ${accountOrigin()}`;
