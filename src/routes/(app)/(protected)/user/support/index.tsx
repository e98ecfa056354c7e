import { Redirect } from 'expo-router';

export default function SupportIndex() {
  return <Redirect href="/user/support/tickets" />;
}
