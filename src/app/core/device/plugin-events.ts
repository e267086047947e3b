import type { PluginListenerHandle } from '@capacitor/core';
import { Observable } from 'rxjs';

type AddListener<T> = (listener: (event: T) => void) => Promise<PluginListenerHandle>;

/** A plug-in's event as a stream. Unsubscribing removes the listener. */
export const pluginEvents = <T>(addListener: AddListener<T>): Observable<T> =>
  new Observable(subscriber => {
    const handle = addListener(event => subscriber.next(event));
    return () => void handle.then(added => added.remove());
  });
