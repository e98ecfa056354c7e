/*
 * Connects the date-of-birth route to `DateOfBirthScreen`, passing it no props.
 */
import { laterScreen } from '@/shell/later/laterScreen';

const DateOfBirthScreen = laterScreen((screens) => screens.DateOfBirthScreen);

export default function AccountDateOfBirthRoute() {
  return <DateOfBirthScreen />;
}
