/*
 * Shows a meal as text: the dictionary item for its mealType arrives first, then mealText combines
 * the item with the meal.
 */
import { inject, Pipe, PipeTransform } from '@angular/core';
import { map, Observable, of } from 'rxjs';
import { DictionaryService } from '@app/shared/resources/dictionary.service';
import { HotelMeal, mealText } from '../hotel/hotel-labels';

@Pipe({ name: 'meal' })
export class MealPipe implements PipeTransform {
  private readonly dictionary = inject(DictionaryService);

  transform(meal: HotelMeal | null | undefined): Observable<string> {
    // Without a mealType there is no code to look up, so the dictionary isn't asked.
    if (!meal?.mealType) return of('');
    return this.dictionary
      .getDictValueAsync('IntHotelMealType', meal.mealType)
      .pipe(map(item => mealText(meal, item)));
  }
}
