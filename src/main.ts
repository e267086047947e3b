/*
 * Starts the app from its root component and configuration, and logs a failed start.
 */
import { bootstrapApplication } from '@angular/platform-browser';
import { AppComponent } from './app/core/start/app.component';
import { appConfig } from './app/core/start/app.config';

bootstrapApplication(AppComponent, appConfig).catch((error: unknown) => console.error(error));
