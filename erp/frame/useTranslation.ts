import i18n from 'i18next';
import { useTranslation as useDictionary } from 'react-i18next';

/** `const { t } = useTranslation()`, with the ERP's own texts: `t('entries.page.title')` stands in entries.json. */
export const useTranslation = () => useDictionary('erp');

/** The same outside of components, where nothing is drawn again when the language changes. */
export const t = i18n.getFixedT(null, 'erp');
