import type { Ground } from './family';

export interface Mail {
  to: string;
  subject: string;
  text: string;
  link?: string;
}

/** E-mails are printed instead of sent. */
export function outbox({ log }: Ground) {
  const mails: Mail[] = [];
  return {
    send(mail: Mail): void {
      mails.push(mail);
      const { to, subject, text, link = '' } = mail;
      log(`\n[mail] To ${to}: ${subject}\n${text}\n${link}\n`);
    },
    /** Oldest first. */
    sentTo: (address: string) => mails.filter((mail) => mail.to === address),
  };
}
