import { ChangeDetectorRef, ElementRef, Injector, afterNextRender, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { AbstractControl } from '@angular/forms';
import { focusError } from './focus-error';

/**
 * Updates the view of a page when its form changes. `showFirstError` scrolls to the first error message. Must
 * be called in an injection context.
 */
export function injectFormView(form: AbstractControl): { showFirstError(): void } {
  const changes = inject(ChangeDetectorRef);
  const injector = inject(Injector);
  const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  form.events.pipe(takeUntilDestroyed()).subscribe(() => changes.markForCheck());

  return {
    showFirstError() {
      const show = () => {
        const fault = host.querySelector<HTMLElement>('.error');
        if (fault) focusError(fault);
      };
      afterNextRender(show, { injector });
    },
  };
}
