/*
 * Drives a purchase button that pays only when a second, deliberate tap confirms the first. The
 * constructor installs the gallery services and makes a button factory, and AddButton puts a
 * button on the test screen with callbacks into this class. The tests then tap and let frames
 * pass, and read what happened from enteredStates and paymentCount. The confirm callback reads the
 * purchase field at the moment of payment, so a test that needs a pending purchase sets the field
 * before the confirming tap.
 */
using Kestra.Vantrel.Util.Promise;
using R3;
using Vell.App.Debug;
using Vell.Game.Services;
using Vell.Game.Shop;
using State = Vell.Game.Shop.ConfirmableCurrencyPurchaseButton.ConfirmableButtonState;

namespace Vell.Tests.Shop;

public sealed class PurchaseButtonTests : IDisposable
{
    /// <summary>
    /// The centre of the button. AddButton starts it 300 to the left and 90 above with a size of
    /// 600 by 180, so it spans 200 to 800 and 910 to 1090. A touch at X + 900 = 1400 is therefore
    /// beside it.
    /// </summary>
    const float X = 500, Y = 1000;

    readonly TestScreen screen = new(new MatchGameTouchInputModule());
    readonly ConfirmableCurrencyPurchaseButton.Factory buttons;
    readonly ReactiveProperty<string?> price = new("12");
    /// <summary>
    /// States in the order in which they were fully entered. A transition that is still running or
    /// was broken off leaves no trace here.
    /// </summary>
    readonly List<State> enteredStates = [];

    /// <summary>What the button waits for after a payment. Null if it needn't wait.</summary>
    IPromise? purchase;
    int paymentCount;

    public PurchaseButtonTests()
    {
        var services = screen.Test.Scene.Container;
        GalleryServices.Install(services);
        buttons = services.Instantiator.Create<ConfirmableCurrencyPurchaseButton.Factory>();
    }

    public void Dispose() => screen.Dispose();

    ConfirmableCurrencyPurchaseButton AddButton(bool canPay = true)
    {
        var button = buttons.Create(new()
        {
            Text = price,
            ExecuteOnAttempt = () => canPay,
            ExecuteOnConfirm = () =>
            {
                // Counts the payments that were started, whatever their promise says later.
                paymentCount++;
                return new(IsConfirmed: true, purchase);
            },
        }, (UIRect)screen.Add(X - 300, Y - 90, 600, 180).Transform);
        button.onFullyEnteredState += enteredStates.Add;
        screen.Step();
        return button;
    }

    /// <summary>The first tap makes the button ask a question, which disappears after 5 seconds. The second one pays.</summary>
    void Tap() => screen.Tap(X, Y);
    /// <summary>
    /// Holds only at 60 frames per second, for example 4.5 seconds = 270 frames. Tests that change
    /// FramesPerSecond have to count their frames themselves.
    /// </summary>
    void Wait(float seconds) => screen.Step((int)(seconds * 60));

    [Fact]
    public void Only_a_second_tap_pays_and_the_question_stays_while_a_finger_rests_on_it()
    {
        AddButton();
        Tap();
        Wait(4.5f);
        screen.Touch(TouchPhase.Began, X, Y);
        Wait(2);
        // Lifting the finger beside the button isn't a tap.
        screen.Touch(TouchPhase.Ended, X + 900, Y);
        // 6.5 seconds have passed since the first tap, more than the question's 5, so it was the
        // resting finger that kept it.
        Assert.Equal([State.CONFIRM], enteredStates);
        Wait(2);
        Assert.Equal([State.CONFIRM, State.INITIAL], enteredStates);
        Assert.Equal(0, paymentCount);

        Tap();
        Wait(1);
        Tap();
        Wait(.9f);
        // The purchase is null here, so success follows without a loading state to wait for.
        Assert.Equal(1, paymentCount);
        Assert.Equal(State.SUCCESS, enteredStates[^1]);
        Wait(2);
        Assert.Equal(State.INITIAL, enteredStates[^1]);
    }

    [Theory]
    [InlineData(60)]
    [InlineData(15)]
    [InlineData(8)]
    [InlineData(5)]
    public void Several_quick_taps_do_not_pay_but_the_first_tap_after_a_pause_does(int framesPerSecond)
    {
        AddButton();
        screen.FramesPerSecond = framesPerSecond;
        // As in the game, where time runs slower at low frame rates.
        screen.World.Time.MaximumDelta = .05f;
        // Only a tap that comes at least a second after the previous one pays.
        for (int tap = 0; tap < 5; tap++) TapAfter(tap < 3 ? .6f : .4f);
        // The fifth tap comes 2 seconds after the first, but no gap reaches a second. The pause
        // thus has to be measured from the previous tap, not from the one that raised the
        // question.
        Assert.Equal(0, paymentCount);
        // At 5 frames per second a frame of .2 seconds advances the game's time by only .05, so
        // this pause is about .3 seconds of game time. It must count as 1.2 seconds all the same.
        TapAfter(1.2f);
        Assert.Equal(1, paymentCount);

        // Taps the given number of seconds after the previous tap. A tap itself takes two frames.
        void TapAfter(float seconds)
        {
            // At 8 frames per second 1.2 seconds give 9 frames, 7 here and 2 in the tap, which is
            // still 1.125 seconds. At 5 frames per second .4 seconds give 2 frames, so nothing is
            // left to wait here.
            screen.Step((int)(seconds * framesPerSecond) - 2);
            Tap();
        }
    }

    [Fact]
    public void A_double_tap_within_one_long_frame_does_not_pay()
    {
        AddButton();
        Tap();
        // The frame in which the second touch begins takes a whole second.
        screen.FramesPerSecond = 1;
        screen.Touch(TouchPhase.Began, X, Y);
        screen.FramesPerSecond = 60;
        screen.Touch(TouchPhase.Ended, X, Y);
        // By the clock a whole second lies between the two touches, so a comparison of times alone
        // would take this for a deliberate second tap.
        Assert.Equal(0, paymentCount);
    }

    [Fact]
    public void A_double_tap_whose_second_touch_rests_on_the_button_does_not_pay()
    {
        AddButton();
        Tap();
        // The second touch begins .1 seconds after the first tap but ends more than 2 seconds
        // after it. What counts is when it begins.
        Wait(.1f);
        screen.Touch(TouchPhase.Began, X, Y);
        Wait(2);
        screen.Touch(TouchPhase.Ended, X, Y);
        Assert.Equal(0, paymentCount);
    }

    [Fact]
    public void A_tap_while_the_question_disappears_brings_it_back()
    {
        var button = AddButton();
        Tap();
        Wait(5.2f);
        Assert.False(button.IsVisualizingConfirm.Current);
        Tap();
        Assert.True(button.IsVisualizingConfirm.Current);
        Wait(1);
        // There is no INITIAL between the two, because the second tap came before the question had
        // disappeared completely.
        Assert.Equal([State.CONFIRM, State.CONFIRM], enteredStates);
    }

    [Theory]
    [InlineData("resolved at once", State.SUCCESS)]
    [InlineData("rejected at once", State.FAILED)]
    [InlineData("resolved later", State.SUCCESS)]
    [InlineData("rejected later", State.FAILED)]
    [InlineData("too dear", State.FAILED)]
    public void The_purchase_button_shows_whether_the_purchase_succeeded_or_failed(string ending, State expected)
    {
        var pendingPurchase = new Deferred();
        purchase = pendingPurchase;
        // Settled before the first tap, so the button receives a promise that is already finished.
        if (ending.EndsWith("once")) Settle();
        AddButton(canPay: ending != "too dear");
        Tap();
        Wait(.8f);
        // An attempt that can't be paid fails on the first tap, without a question to confirm.
        if (ending != "too dear") Tap();
        if (ending.EndsWith("later"))
        {
            Wait(.8f);
            Assert.Equal(State.LOADING, enteredStates[^1]);
            // Another tap has no effect now.
            Tap();
            Settle();
        }
        Wait(.8f);
        // The button may have gone back to INITIAL by now, so the result is the last state other
        // than that.
        Assert.Equal(expected, enteredStates.Last(static state => state != State.INITIAL));

        void Settle()
        {
            if (ending.StartsWith("resolved")) pendingPurchase.Resolve();
            else pendingPurchase.Reject(null);
        }
    }

    [Fact]
    public void A_pooled_purchase_button_does_not_show_the_result_of_its_previous_purchase()
    {
        var pendingPurchase = new Deferred();
        purchase = pendingPurchase;
        var button = AddButton();
        Tap();
        Wait(.8f);
        Tap();
        // The purchase is still pending when the button goes back to the pool.
        button.ReturnToPool();
        price.Value = "40";
        // Proves that the pool hands out the same button again. With a new one the rest of the
        // test would say nothing about reuse.
        Assert.Same(button, AddButton());
        Assert.Equal("40", button.PriceText.Text);

        // Drops the states of the first use, so that whatever the old promise still causes would
        // stand out.
        enteredStates.Clear();
        pendingPurchase.Resolve();
        Wait(1);
        Assert.Empty(enteredStates);
    }
}
