import { showAlert } from '@/core/app/appModalsSlice';
import { AppModalsStoreAlertTypeEnum } from '@/core/enums';

/** The success alert that has no button and hides itself. */
export const savedAlert = (message: string) =>
  showAlert({
    message,
    type: AppModalsStoreAlertTypeEnum.SUCCESS,
    title: '',
    titleIcon: 'check-circle-outline',
    hideButton: true,
    confirmText: 'Ok',
  });
