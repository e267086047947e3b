import { Preferences } from '@capacitor/preferences';

/**
 * Values that the native part of the phone app can read and write, too, such as the token of an invitation.
 */
export const nativeStore = {
  async getItem<T>(key: string): Promise<T | null> {
    const { value } = await Preferences.get({ key });
    if (value === null) return null;
    try {
      return JSON.parse(value) as T;
    } catch {
      // The native part of the app may have stored a plain text instead of JSON.
      return value as T;
    }
  },
  setItem: (key: string, value: unknown): Promise<void> =>
    Preferences.set({ key, value: JSON.stringify(value) }),
  remove: (key: string): Promise<void> => Preferences.remove({ key }),
};
