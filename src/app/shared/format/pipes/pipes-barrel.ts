export { BunkNames } from '../flight-labels';
export { CardNoShowPipe } from './card-no-show.pipe';
export { PipesModule } from './pipes.module';
