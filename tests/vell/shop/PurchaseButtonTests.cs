using Kestra.Vantrel.Util.Promise;
using R3;
using Vell.App.Debug;
using Vell.Game.Services;
using Vell.Game.Shop;
using State = Vell.Game.Shop.ConfirmableCurrencyPurchaseButton.ConfirmableButtonState;

namespace Vell.Tests.Shop;

public sealed class PurchaseButtonTests : IDisposable
{
    const float X = 500, Y = 1000;

    readonly TestScreen screen = new(new MatchGameTouchInputModule());
    readonly ConfirmableCurrencyPurchaseButton.Factory buttons;
    readonly ReactiveProperty<string?> price = new("12");
    readonly List<State> entered = [];
    IPromise? work;
    int paid;

    public PurchaseButtonTests()
    {
        var services = screen.Test.Scene.Container;
        GalleryServices.Install(services);
        buttons = services.Instantiator.Create<ConfirmableCurrencyPurchaseButton.Factory>();
    }

    public void Dispose() => screen.Dispose();

    ConfirmableCurrencyPurchaseButton Show(bool canPay = true)
    {
        var button = buttons.Create(new()
        {
            Text = price,
            ExecuteOnAttempt = () => canPay,
            ExecuteOnConfirm = () =>
            {
                paid++;
                return new(true, work);
            },
        }, (UIRect)screen.Add(X - 300, Y - 90, 600, 180).Transform);
        button.onFullyEnteredState += entered.Add;
        screen.Step();
        return button;
    }

    void Tap() => screen.Tap(X, Y);
    void Wait(float seconds) => screen.Step((int)(seconds * 60));

    [Fact]
    public void Only_a_second_tap_pays_and_the_question_stays_while_a_finger_rests_on_it()
    {
        Show();
        Tap();
        Wait(4.5f);
        screen.Touch(TouchPhase.Began, X, Y);
        Wait(2);
        screen.Touch(TouchPhase.Ended, X + 900, Y);
        Assert.Equal([State.CONFIRM], entered);
        Wait(2);
        Assert.Equal([State.CONFIRM, State.INITIAL], entered);
        Assert.Equal(0, paid);

        Tap();
        Wait(1);
        Tap();
        Wait(.9f);
        Assert.Equal(1, paid);
        Assert.Equal(State.SUCCESS, entered[^1]);
        Wait(2);
        Assert.Equal(State.INITIAL, entered[^1]);
    }

    [Theory]
    [InlineData(60)]
    [InlineData(15)]
    [InlineData(8)]
    [InlineData(5)]
    public void Several_quick_taps_do_not_pay_but_the_first_tap_after_a_pause_does(int framesPerSecond)
    {
        Show();
        screen.FramesPerSecond = framesPerSecond;
        // As in the game, where time runs slower at low frame rates.
        screen.World.Time.MaximumDelta = .05f;
        for (int tap = 0; tap < 5; tap++) TapAfter(tap < 3 ? .6f : .4f);
        Assert.Equal(0, paid);
        TapAfter(1.2f);
        Assert.Equal(1, paid);

        // Taps so many seconds after the previous tap. A tap itself takes two frames.
        void TapAfter(float seconds)
        {
            screen.Step((int)(seconds * framesPerSecond) - 2);
            Tap();
        }
    }

    [Fact]
    public void A_double_tap_within_one_long_frame_does_not_pay()
    {
        Show();
        Tap();
        screen.FramesPerSecond = 1;
        screen.Touch(TouchPhase.Began, X, Y);
        screen.FramesPerSecond = 60;
        screen.Touch(TouchPhase.Ended, X, Y);
        Assert.Equal(0, paid);
    }

    [Fact]
    public void A_double_tap_whose_second_touch_rests_on_the_button_does_not_pay()
    {
        Show();
        Tap();
        Wait(.1f);
        screen.Touch(TouchPhase.Began, X, Y);
        Wait(2);
        screen.Touch(TouchPhase.Ended, X, Y);
        Assert.Equal(0, paid);
    }

    [Fact]
    public void A_tap_while_the_question_disappears_brings_it_back()
    {
        var button = Show();
        Tap();
        Wait(5.2f);
        Assert.False(button.IsVisualizingConfirm.Current);
        Tap();
        Assert.True(button.IsVisualizingConfirm.Current);
        Wait(1);
        Assert.Equal([State.CONFIRM, State.CONFIRM], entered);
    }

    [Theory]
    [InlineData("resolved at once", State.SUCCESS)]
    [InlineData("rejected at once", State.FAILED)]
    [InlineData("resolved later", State.SUCCESS)]
    [InlineData("rejected later", State.FAILED)]
    [InlineData("too dear", State.FAILED)]
    public void The_purchase_button_shows_whether_the_purchase_succeeded_or_failed(string ending, State expected)
    {
        var answer = new Deferred();
        work = answer;
        if (ending.EndsWith("once")) Settle();
        Show(canPay: ending != "too dear");
        Tap();
        Wait(.8f);
        if (ending != "too dear") Tap();
        if (ending.EndsWith("later"))
        {
            Wait(.8f);
            Assert.Equal(State.LOADING, entered[^1]);
            Tap();
            Settle();
        }
        Wait(.8f);
        Assert.Equal(expected, entered.Last(static state => state != State.INITIAL));

        void Settle()
        {
            if (ending.StartsWith("resolved")) answer.Resolve();
            else answer.Reject(null);
        }
    }

    [Fact]
    public void A_pooled_purchase_button_does_not_show_the_result_of_its_previous_purchase()
    {
        var answer = new Deferred();
        work = answer;
        var button = Show();
        Tap();
        Wait(.8f);
        Tap();
        button.ReturnToPool();
        price.Value = "40";
        Assert.Same(button, Show());
        Assert.Equal("40", button.PriceText.Text);

        entered.Clear();
        answer.Resolve();
        Wait(1);
        Assert.Empty(entered);
    }
}
