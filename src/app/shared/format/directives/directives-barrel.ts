// The app doesn't use this file, but code outside this repository may import it.

export { DirectivesModule } from './directives.module';
