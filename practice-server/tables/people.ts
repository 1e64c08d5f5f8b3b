/*
 * Supplies the bots that fill seats. A bot is drawn at random from an idle pool, stays with
 * whoever invited it, and returns to the pool when sent home. New ones are created only when the
 * pool runs low, with names from a fixed list that are numbered once the list is used up.
 */
import { TEMPERAMENTS, type Temperament } from '../poker/botMind';
import { randomBelow, type Random } from '../poker/random';
import { getFace } from './faces';

/** Somebody who can sit at a table. */
export interface Person {
  readonly userId: string;
  readonly username: string;
  readonly avatarUrl: string;
  /** ISO 3166-1 alpha-2. */
  readonly countryCode?: string;
}

export interface BotPerson extends Person {
  readonly temperament: Temperament;
}

const names: readonly (readonly [name: string, countryCode: string])[] = [
  ['Anneke', 'NL'],
  ['BigSlickRick', 'US'],
  ['Caio82', 'BR'],
  ['Dariusz_K', 'PL'],
  ['Eoin', 'IE'],
  ['FjordFold', 'NO'],
  ['Giulia', 'IT'],
  ['Hana.K', 'CZ'],
  ['Ingrid', 'SE'],
  ['jmartin', 'FR'],
  ['Kenji', 'JP'],
  ['LuckyLena', 'DE'],
  ['Mateo_R', 'AR'],
  ['Nadia', 'MA'],
  ['OldTom', 'GB'],
  ['Priya', 'IN'],
  ['Quinten', 'BE'],
  ['riverrat', 'CA'],
  ['Sofia', 'ES'],
  ['Teemu', 'FI'],
  ['Ulla', 'DK'],
  ['Vasco', 'PT'],
  ['Wanda', 'AT'],
  ['Xime', 'MX'],
  ['Yusuf', 'TR'],
  ['Zoe', 'AU'],
  ['Aroha', 'NZ'],
  ['Bence', 'HU'],
  ['Camila', 'CL'],
  ['Dimitris', 'GR'],
  ['Elif', 'TR'],
  ['Florin', 'RO'],
  ['Gosia', 'PL'],
  ['Hugo.B', 'CH'],
  ['Iva', 'HR'],
  ['JacksOrBetter', 'US'],
  ['Katja', 'SI'],
  ['Liam', 'IE'],
  ['Marta', 'ES'],
  ['Nils', 'SE'],
  ['Oskar', 'DE'],
  ['PaulaP', 'BR'],
  ['Rhys', 'GB'],
  ['Siim', 'EE'],
  ['ThreeBetTess', 'CA'],
  ['Umberto', 'IT'],
  ['Viktorija', 'LT'],
  ['Wei', 'SG'],
  ['Yael', 'IL'],
  ['Zoltan', 'HU'],
];

/** The bots of the whole room. Each sits at one table at a time. */
export class BotPeople {
  private readonly idle: BotPerson[] = [];
  /**
   * Only ever rises, so within one `BotPeople` no id is given out twice.
   */
  private created = 0;

  constructor(
    private readonly random: Random,
    private readonly idPrefix: string = 'bot',
  ) {}

  /**
   * Tops the pool up to half the number of names first, 25 of 50, so that there is always somebody
   * to draw and the choice stays wide. The drawn bot leaves the pool.
   */
  invite(): BotPerson {
    while (this.idle.length < names.length / 2) this.idle.push(this.create());
    return this.idle.splice(randomBelow(this.idle.length, this.random), 1)[0]!;
  }

  /**
   * Call it once for each invited bot: a bot put back twice could be drawn by two tables at the
   * same time.
   */
  sendHome(bot: BotPerson): void {
    this.idle.push(bot);
  }

  private create(): BotPerson {
    const [name, countryCode] = names[this.created % names.length]!;
    const round = Math.floor(this.created / names.length) + 1;
    // Raised after the name is picked but before the id is built: the first bot is Anneke with
    // number 1, the 51st is Anneke2 with number 51.
    this.created += 1;
    const temperaments = Object.values(TEMPERAMENTS);
    return {
      userId: `${this.idPrefix}-${this.created}`,
      username: round === 1 ? name : `${name}${round}`,
      countryCode,
      avatarUrl: getFace('bot', this.created),
      temperament: temperaments[randomBelow(temperaments.length, this.random)]!,
    };
  }
}
