import i18n from 'i18next';
import { useTranslation as useDictionary } from 'react-i18next';

/** `const { t } = useTranslation()`, with the ERP's own texts: `t('entries.page.title')` is in entries.json. */
export const useTranslation = () => useDictionary('erp');

/** For use outside of components. Doesn't cause a re-render when the language changes. */
export const t = i18n.getFixedT(null, 'erp');
