/*
 * Lays out the whole buy-in form and picks between two views of it. While a stake is still being
 * chosen, the chooser fills the content and the terms stand below as a confirmation; otherwise the
 * room or the selected stake is shown, with its terms inside the content. All parts read the one
 * form object from useBuyInForm and send the player's choices back through it. Content looks after
 * scrolling and keyboard focus when the view changes.
 */
import Zap from 'lucide-react/icons/zap';
import { useEffect, useRef, type ReactNode, type Ref } from 'react';
import { useTexts } from '../../i18n';
import { Button } from '../../ui/Button';
import { StatusBox } from '../../ui/StatusBox';
import { BuyInActions } from './BuyInActions';
import { getAccessNotice, getQuoteNotice } from './buyInNotices';
import styles from './CashQuickJoinBuyInForm.module.css';
import { EntryTerms } from './EntryTerms';
import { StakeChooser } from './StakeChooser';
import { describeStake } from './stakes';
import { StorageFaults } from './StorageFaults';
import { useBuyInForm, type BuyInFormProps, type BuyInForm } from './useBuyInForm';

interface CashQuickJoinBuyInFormProps extends BuyInFormProps {
  /** Before the title, where the player chooses among the pools of a game. */
  gameLabel?: string;
  /** Where the keyboard starts. */
  titleRef?: Ref<HTMLHeadingElement>;
}

/** Asks for a seat in a pool, for an amount that the server's current terms approve. */
export function CashQuickJoinBuyInForm({ gameLabel, titleRef, ...props }: CashQuickJoinBuyInFormProps) {
  const t = useTexts('Cash');
  const form = useBuyInForm(props);
  // The hooks stand above this return, so their order stays the same whether or not there is a
  // form.
  if (!form) return null;
  const { room, stakes, terms, isSummarised, quoteGroupId } = form.buyIn;
  // Null stakes mean that the form stands for one pool, so there is nothing to choose. A
  // summarised stake, such as a known re-entry, hides the chooser as well.
  const isChoosing = stakes !== null && !isSummarised;
  return (
    <form className={styles.form} onSubmit={form.submit} noValidate>
      <header className={styles.head}>
        {stakes && (
          <span className={styles.game} data-game={room.type}>
            <Zap aria-hidden />
            {gameLabel}
          </span>
        )}
        <h2 ref={titleRef} tabIndex={-1} className={styles.title}>
          {t(terms?.ratholeProtected ? 'Cash:buyIn.reentryTitle' : 'Cash:buyIn.title')}
        </h2>
      </header>
      <Content isChoosing={isChoosing} isJoining={form.situation.isJoining} groupId={quoteGroupId}>
        <Notices form={form} />
        {!stakes && <p className={styles.room}>{room.name}</p>}
        {isChoosing && <StakeChooser form={form} />}
        {isSummarised && <SelectedStake form={form} />}
        {!isChoosing && <EntryTerms form={form} />}
      </Content>
      {isChoosing && <EntryTerms form={form} isConfirming />}
      <BuyInActions form={form} onBack={props.onBack} />
    </form>
  );
}

interface ContentProps {
  isChoosing: boolean;
  isJoining: boolean;
  groupId: string | null;
  children: ReactNode;
}

/** Begins at its top again whenever it is about another stake. */
function Content({ isChoosing, isJoining, groupId, children }: ContentProps) {
  const content = useRef<HTMLDivElement>(null);
  useEffect(() => {
    // The ref is set by now: effects run after the commit, and the div is rendered
    // unconditionally.
    content.current!.scrollTop = 0;
  }, [isChoosing, groupId]);

  // The button that was pressed is gone when the choice gives way to the one stake, or comes back.
  const wasChoosing = useRef(isChoosing);
  // The ref starts with the first value, so opening the form takes no focus from the title or
  // elsewhere. Only a real switch, true to false or back, moves it. Without preventScroll,
  // focusing could undo the scroll position set above.
  useEffect(() => {
    if (wasChoosing.current !== isChoosing) content.current!.focus({ preventScroll: true });
    wasChoosing.current = isChoosing;
  }, [isChoosing]);
  // A button that takes no press while the server is asked can't keep the keyboard either.
  useEffect(() => {
    // Runs when joining begins; when it ends, the focus stays where it is.
    if (isJoining) content.current!.focus({ preventScroll: true });
  }, [isJoining]);

  // A tabIndex of -1 lets the effects focus the div without adding a stop to the tab order.
  return (
    <div ref={content} tabIndex={-1} className={styles.content}>
      {children}
    </div>
  );
}

/**
 * Gathers what stands in the player's way, from the broadest reason to the narrowest: access, a
 * failed join, the quote, then the amount or funds.
 */
function Notices({ form }: { form: BuyInForm }) {
  const { situation, buyIn, joinError } = form;
  const access = getAccessNotice(situation, buyIn);
  const quote = getQuoteNotice(situation, buyIn);
  // Storage faults have no say here, so they are shown only alongside one of these four.
  if (!access && !joinError && !quote && !buyIn.problem) return null;
  return (
    <div className={styles.notices}>
      {access && <StatusBox severity={access.severity}>{access.text}</StatusBox>}
      <StorageFaults />
      {joinError && <StatusBox severity="error">{joinError}</StatusBox>}
      {quote && <StatusBox severity={quote.severity}>{quote.text}</StatusBox>}
      {buyIn.problem && (
        <p className={styles.problem} role="status">
          {buyIn.problem}
        </p>
      )}
    </div>
  );
}

function SelectedStake({ form: { buyIn, situation, changeStake } }: { form: BuyInForm }) {
  const t = useTexts('Cash');
  return (
    <section className={styles.selected} aria-label={t('Cash:stake.selected')}>
      <span>{describeStake(buyIn.room)}</span>
      <Button size="small" variant="outline" disabled={situation.isJoining} onClick={changeStake}>
        {t('Cash:actions.changeStake')}
      </Button>
    </section>
  );
}
