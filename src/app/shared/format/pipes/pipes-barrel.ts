// The app doesn't use this file, but code outside this repository may import it.

export { BunkNames } from '../flight/flight-labels';
export { CardNoShowPipe } from './card-no-show.pipe';
export { PipesModule } from './pipes.module';
