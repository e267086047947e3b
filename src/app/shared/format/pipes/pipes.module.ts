import { NgModule } from '@angular/core';
import { AddressPipe } from './address.pipe';
import { CardNoShowPipe } from './card-no-show.pipe';
import { DocNoPipe } from './doc-no.pipe';
import { InnerHtmlPipe } from './inner-html.pipe';
import { KeywordHighlightPipe } from './keyword-highlight.pipe';
import { MobileEncryptPipe } from './mobile-encrypt.pipe';
import { NumberCnPipe } from './number-cn.pipe';
import { ResetTimePipe } from './reset-time.pipe';
import { TextPipe } from './text.pipe';
import { TimeTickPipe } from './time-tick.pipe';

const pipes = [
  AddressPipe,
  CardNoShowPipe,
  DocNoPipe,
  InnerHtmlPipe,
  KeywordHighlightPipe,
  MobileEncryptPipe,
  NumberCnPipe,
  ResetTimePipe,
  TextPipe,
  TimeTickPipe,
];

@NgModule({ imports: pipes, exports: pipes })
export class PipesModule {}
