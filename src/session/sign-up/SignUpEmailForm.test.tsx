/*
 * Checks that a detected country sets the dialling code only if the player has not picked one, and
 * that the submitted details match the final country. Detection is held back by a promise that the
 * test resolves itself, after the picks. The marketing flag is covered too: true where a notice is
 * enough, false for South Africa with the box unticked.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { ThemeProvider } from 'react-native-paper';

import { detectCountry } from '@/core/auth/detectCountry';
import { darkTheme } from '@/kit/theme/themes';

import { SignUpEmailForm } from './SignUpEmailForm';

jest.mock('@/core/auth/detectCountry');

const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));

/**
 * Picks 31 February 1995 on purpose, a day that does not exist.
 */
function fill(): void {
  const texts = { 'First Name': 'Ada', 'Last Name': 'Obi', Email: 'ada@brevanto.test', 'Phone Number': '8030000001' };
  for (const [label, text] of Object.entries(texts)) fireEvent.changeText(screen.getByLabelText(label), text);
  press('Select your Date of Birth');
  for (const name of ['31', 'February', '1995']) fireEvent.press(screen.getByRole('radio', { name }));
  press('Confirm');
}

test.each([
  ['found in time', [], { phone_code: '+233', country_code: 'GH', marketing_opt_in: true }],
  [
    'found after Nigeria was picked',
    ['Nigeria +234'],
    { phone_code: '+234', country_code: 'NG', marketing_opt_in: true },
  ],
  [
    'found after South Africa was picked',
    ['South Africa +27'],
    { phone_code: '+27', country_code: 'ZA', marketing_opt_in: false },
  ],
])('Ghana, %s', async (_, picks, expected) => {
  // A promise runs its executor at once, so `find` is already the real resolver when the form is
  // rendered.
  let find = (_country: string) => {};
  jest.mocked(detectCountry).mockReturnValue(new Promise((resolve) => (find = resolve)));
  const handOver = jest.fn();
  render(
    <ThemeProvider theme={darkTheme}>
      <SignUpEmailForm handleFormSubmit={handOver} />
    </ThemeProvider>,
  );
  for (const country of picks) {
    // Cuts the label down to the name, 'Nigeria +234' to 'Nigeria', which narrows the list until
    // the full label can be pressed.
    fireEvent.changeText(screen.getByLabelText('Dialling code'), country.replace(/ \+.*/, ''));
    press(country);
  }
  // Ghana arrives after the picks and must not replace them; with no picks it replaces the
  // default.
  await act(async () => find('GH'));
  fill();
  // The chosen day does not exist in this month, so it is clamped.
  await screen.findByRole('button', { name: /^Date of Birth: 28 / });
  press('Continue');
  const details = expect.objectContaining({ ...expected, date_of_birth: '1995-02-28' });
  // Submitting runs asynchronously, so the call has to be waited for.
  await waitFor(() => expect(handOver).toHaveBeenCalledWith(details));
});
