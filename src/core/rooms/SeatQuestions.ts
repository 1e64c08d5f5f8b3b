import type { Lifetimes } from '../Lifetimes';

interface SeatQuestion {
  readonly roomId: string;
  readonly seatIndex: number;
}

const MOST_QUESTIONS = 20;

/** Seats whose terms the player has asked for over this link, and which the server has neither offered nor refused. */
export class SeatQuestions {
  private open: SeatQuestion[] = [];

  constructor({ link }: Lifetimes) {
    link.atEnd(() => {
      this.open = [];
    });
  }

  ask(question: SeatQuestion): void {
    this.open = [...this.open, question].slice(-MOST_QUESTIONS);
  }

  /** The server offers a seat. Without its number it is the one that was asked for first. */
  settle(roomId: string | null, seatIndex: number | null): void {
    if (seatIndex === null) this.refuse(roomId);
    else this.open = this.open.filter((question) => question.roomId !== roomId || question.seatIndex !== seatIndex);
  }

  /** A refusal names no seat, and maybe no table. False when no question is open that it can mean. */
  refuse(roomId: string | null): boolean {
    const refused = this.open.find((question) => roomId === null || question.roomId === roomId);
    this.open = this.open.filter((question) => question !== refused);
    return refused !== undefined;
  }
}
