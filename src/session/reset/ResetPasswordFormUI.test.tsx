/*
 * Plays two attempts at setting a new password on one mounted screen, because the doubt left by a
 * lost answer is kept in a ref between attempts. The first loses its answer while the code still
 * checks out; the second finds the code refused.
 */
import { fireEvent, screen } from '@testing-library/react-native';

import { FormTypes } from '@/core/enums';
import { noAnswer, refusal } from '@/core/testing/fakeService';
import { renderScreen } from '@/kit/testing/renderScreen';

import { ResetPasswordFormUI } from './ResetPasswordFormUI';

test('a lost answer whose password was not set leaves no doubt: an expired code then asks for another one', async () => {
  const setFormType = jest.fn();
  const routes = {
    'POST /v1/auth/reset-password/complete': () => {
      throw noAnswer();
    },
    'POST /v1/auth/reset_password/validate': () => ({ auth: { user: { id: 'ada' } } }),
  };
  // The fields the earlier steps would have gathered.
  const form = { email: 'ada@example.com', otp: '123456' };
  const app = await renderScreen(
    <ResetPasswordFormUI
      formType={FormTypes.PASSWORD}
      setFormType={setFormType}
      parentFormFields={form}
      updateParentFormFields={() => {}}
    />,
    { routes, user: null },
  );
  for (const label of ['New Password', 'Confirm Password'])
    fireEvent.changeText(screen.getByLabelText(label), 'Longer-secret-7');
  const send = () => app.after(() => fireEvent.press(screen.getByText('Continue')));
  await send();
  // The code was still valid, so the form stays on the password step and the doubt is cleared.
  expect(setFormType).not.toHaveBeenCalled();

  const expired = () => {
    throw refusal('That code has expired.');
  };
  // Changes the routes in place, so the same screen meets the new answers.
  Object.assign(app.service.routes, {
    'POST /v1/auth/reset-password/complete': expired,
    'POST /v1/auth/reset_password/validate': expired,
  });
  await send();
  // Had the doubt remained, the refused code would have been taken as a sign that the password was
  // set, and this step back would not happen.
  expect(setFormType).toHaveBeenCalledWith(FormTypes.OTP);
});
