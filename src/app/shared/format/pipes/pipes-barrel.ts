export { BunkNames } from '../flight/flight-labels';
export { CardNoShowPipe } from './card-no-show.pipe';
export { PipesModule } from './pipes.module';
