import { Preferences } from '@capacitor/preferences';

/** Values that the phone's shell and the web content share. */
export const nativeStore = {
  async getItem<T>(key: string): Promise<T | null> {
    const { value } = await Preferences.get({ key });
    if (value === null) return null;
    try {
      return JSON.parse(value) as T;
    } catch {
      // The shell writes plain text.
      return value as T;
    }
  },
  setItem: (key: string, value: unknown): Promise<void> =>
    Preferences.set({ key, value: JSON.stringify(value) }),
  remove: (key: string): Promise<void> => Preferences.remove({ key }),
};
