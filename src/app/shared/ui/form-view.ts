import { ChangeDetectorRef, ElementRef, Injector, afterNextRender, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { AbstractControl } from '@angular/forms';

/** Draws a page again whenever its form changes, and can bring the first message into view. Needs `inject`. */
export function injectFormView(form: AbstractControl): { showFirstError(): void } {
  const changes = inject(ChangeDetectorRef);
  const injector = inject(Injector);
  const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  form.events.pipe(takeUntilDestroyed()).subscribe(() => changes.markForCheck());

  return {
    showFirstError() {
      const show = () =>
        host.querySelector('.error')?.scrollIntoView({ block: 'center', behavior: 'smooth' });
      afterNextRender(show, { injector });
    },
  };
}
