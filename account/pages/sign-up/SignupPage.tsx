import { useState } from 'react';
import { useSearchParams } from 'react-router';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { ExplainedError } from '../../../common/failures/failureText';
import { isSignupProduct, type SignupProduct, signup } from '../../api/signUp';
import { useTexts } from '../../frame/i18n';
import { AuthCard, AuthCardFooter } from '../../shared/layout/AuthCard';
import { useActions } from '../../shared/useActions';
import { DetailsForm } from './DetailsForm';
import { ProductStep } from './ProductStep';
import { SignupDone } from './SignupDone';
import { EMPTY_FIELDS, findSignupError } from './signupFields';

export default function SignupPage() {
  const t = useTexts();
  const requestedProduct = useSearchParams()[0].get('product') || null;
  const [product, setProduct] = useState(isSignupProduct(requestedProduct) ? requestedProduct : null);
  const [choosing, setChoosing] = useState(requestedProduct !== null);
  const [fields, setFields] = useState(EMPTY_FIELDS);
  const { busy, failure, run, clearFailure } = useActions({
    firstFailure:
      requestedProduct !== null && product === null
        ? t('signup.unknownProduct', { product: requestedProduct })
        : '',
  });
  /** Set once the account is created. */
  const [opened, setOpened] = useState<{ mailSent: boolean } | null>(null);

  function choose(chosen: SignupProduct | null) {
    setProduct(chosen);
    setChoosing(false);
    clearFailure();
  }

  const submitSignup = () =>
    // The address is part of the name: with another one it is a new account, not a correction of the last request.
    run(`submit ${fields.email}`, async (once) => {
      const fault = findSignupError(fields, product);
      if (fault) throw new ExplainedError(t(fault));
      const { verification_email_sent } = await once(signup, {
        email: fields.email,
        password: fields.password,
        product: product ?? undefined,
        business_name: fields.business_name.trim() || undefined,
        full_name: fields.full_name.trim(),
        phone: fields.phone.trim(),
      });
      setOpened({ mailSent: verification_email_sent === true });
    });

  return (
    <AuthCard title={t('signup.title')} subtitle={t('signup.subtitle')}>
      <FailureAlert title={t('common.somethingWentWrong')} error={failure} onClose={clearFailure} />
      {opened ? (
        <SignupDone email={fields.email} product={product} {...opened} />
      ) : choosing ? (
        <ProductStep product={product} onChosen={choose} />
      ) : (
        <DetailsForm
          product={product}
          fields={fields}
          submitting={busy !== null}
          onChange={setFields}
          onChangeProduct={() => setChoosing(true)}
          onSubmit={submitSignup}
        />
      )}
      <AuthCardFooter question={t('signup.alreadyHaveAccount')} to="/login" label={t('common.logIn')} />
    </AuthCard>
  );
}
