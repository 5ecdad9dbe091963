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
    public void Only_a_second_tap_pays_and_the_question_waits_for_a_finger_that_rests_on_it()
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

    [Fact]
    public void However_often_somebody_taps_in_a_row_he_is_still_asked()
    {
        Show();
        for (int tap = 0; tap < 6; tap++)
        {
            Tap();
            Wait(tap < 3 ? .55f : .2f);
        }
        Wait(.6f);
        Assert.Equal((0, State.CONFIRM), (paid, entered[^1]));
        Tap();
        Assert.Equal(1, paid);
    }

    [Fact]
    public void A_question_that_is_just_leaving_can_be_called_back()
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
    public void The_button_shows_how_it_ended(string ending, State expected)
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
    public void What_one_user_began_is_not_shown_to_the_next()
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
