/** Android's screens are not available in a browser. */
export const hasIntentLauncher = () => false;
export const startActivity = () => Promise.reject(new Error('Not available in a browser.'));
