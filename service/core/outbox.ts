import type { Ground } from './family';

export interface Mail {
  to: string;
  subject: string;
  text: string;
  link?: string;
}

/** Writes e-mails to the log instead of sending them. */
export function outbox({ log }: Ground) {
  const mails: Mail[] = [];
  return {
    send(mail: Mail): void {
      mails.push(mail);
      const { to, subject, text, link = '' } = mail;
      log(`\n[mail] To ${to}: ${subject}\n${text}\n${link}\n`);
    },
    /** The e-mails to this address, oldest first. */
    sentTo: (address: string) => mails.filter((mail) => mail.to === address),
  };
}
