import { textOf } from './texts.ts';

const WAN = 10_000;
const YI = 100_000_000;

/**
 * A text with its places "{0}", "{1}" … filled. A value's own text may hold places and colours too, so what a
 * player wrote goes in through `plain`.
 */
export function replaceStr(template: string, ...values: unknown[]): string {
  return values.reduce<string>((text, value, i) => text.replaceAll(`{${i}}`, () => String(value)), template);
}

export function replaceStrByArray(template: string, values: readonly unknown[] = []): string {
  return replaceStr(template, ...values);
}

export { plain } from '../platform/ui/markup.ts';

const wan = (count: number | string) => count + textOf('@wan');
/** 1.50 is 1.5 and 1.00 is 1. */
const withoutZeros = (decimal: string) => String(Number(decimal));

/** 12345 is 1万, or 1.23万 with two decimals; from 10000万 on it counts in 亿. */
export function getNumberStr(value: number | bigint | string, decimals = 0): string {
  const v = Number(value);
  if (v < WAN) return String(v);
  if (Number.isNaN(v) || decimals < 0) return '';
  const [unit, name] = v < YI ? [WAN, '@wan'] : [YI, '@yi'];
  let count = (v / unit).toFixed(decimals);
  if (!decimals) count = String(Math.floor(v / unit));
  else if (decimals < 3 || v % unit === 0) count = withoutZeros(count);
  return count + textOf(name);
}

/** For powers: one decimal up to 10万, from there on rounded up. */
export function getNumberStr2(value: number): string {
  if (Number.isNaN(value)) return '';
  if (value <= WAN) return String(value);
  return wan(value < 10 * WAN ? withoutZeros((value / WAN).toFixed(1)) : Math.ceil(value / WAN));
}

/** For a guild's power: in full up to 100000, from there on rounded up. */
export function getNumberStr3(value: number): string {
  if (Number.isNaN(value)) return '';
  return value <= 10 * WAN ? String(value) : wan(Math.ceil(value / WAN));
}

/** Drops the zeros of a number written with one decimal (mode 1) or two (mode 2). */
export function toFixedStr(text: string, mode: number): string {
  if (mode === 1) return text.replace(/\.0$/, '');
  if (mode === 2) return text.replace(/\.00.*/, '').replace(/(\.[1-9])0.*/, '$1');
  return text;
}

export function FillZero(n: number): string {
  return String(n).padStart(2, '0');
}

/** Breaks a name of four to six characters over two lines; none for an empty one. */
export function setTextLineStyle(name?: string): string | undefined {
  if (!name) return undefined;
  if (name.length < 4 || name.length > 6) return name;
  const middle = Math.ceil(name.length / 2);
  return `${name.slice(0, middle)}\n${name.slice(middle)}`;
}

/** Whether a message brought the field, with something in it. A 64-bit 0 is something, a 32-bit one is not. */
export function isNotNull<M extends object>(message: M, field: keyof M): boolean {
  if (!Object.hasOwn(message, field)) return false;
  const value = message[field];
  return typeof value === 'bigint' || (Array.isArray(value) ? value.length > 0 : Boolean(value));
}

/** Ids come as numbers from some messages and as texts from others: 5 equals "5". */
export function sameId(a: unknown, b: unknown): boolean {
  // biome-ignore lint/suspicious/noDoubleEquals: see above
  return a == b;
}

export function hasValueInArray(value: unknown, list: readonly unknown[]): boolean {
  return list.some(element => sameId(element, value));
}

export function removeValueInArray<T>(value: unknown, list: readonly T[]): T[] {
  return list.filter(element => !sameId(element, value));
}
