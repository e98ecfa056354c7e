import { DateOfBirthScreen } from '@/account/date-of-birth/DateOfBirthScreen';

export default function AccountDateOfBirthRoute() {
  return <DateOfBirthScreen />;
}
