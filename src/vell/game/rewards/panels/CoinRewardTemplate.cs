using Vell.Game.Menu;

namespace Vell.Game.Rewards;

static class CoinRewardTemplate
{
    // The keys of clips are (seconds, value). The path "" is the animated object itself.
    static readonly StateMachine pop = new StateMachine("Done").State("Pops", new Clip(.3f).Scale("", (0, .3f), (.3f, 1, Ease.Back)));

    [Template(CoinRewardPanel.Template)]
    static void Build(TemplateNode node)
    {
        var panel = node.SequenceScreen<CoinRewardPanel>(out var content);
        content.RewardGround(y: 900, light: .5f, Color.FromHex("#3B2C93"), Color.FromHex("#160E42"));
        var safe = content.Child("Safe").KeepInSafeArea();
        safe.ShowTray();
        safe.Child("Heading").At(62, 424, 1000, 140).Centered()
            .Text(UIText.Menu("panel_coin_reward_title"), TextStyles.ScreenTitle with { Size = 104 }).UpperCase = true;
        var amounts = safe.Child("Amounts").At(132, 750, 860, 1000);
        amounts.Column(50);
        panel.initialWaitTime = 1.3f;
        panel.currencyAmountTemplateParent = amounts.Transform;
        panel.currencyAmountTemplate = Amount(amounts.Child("Amount", active: false).PreferredSize(860, 300));
        node.Child("Flight").CoinFlight();
        content.SpeedUpOnTap(panel);
    }

    /// <summary>Builds a panel with an amount of one currency, 860 x 300.</summary>
    public static CoinRewardCurrencyComp Amount(TemplateNode node)
    {
        node.Panel();
        node.Child("Light").Rect(Anchor.Left, 18, 0, 360, 360).Picture("kit/fx/glow_white").Color = Color.White.WithAlpha(.35f);
        Image[] icons = [Icon("Left", 66, -34, 124), Icon("Right", 210, -34, 124), Icon("Middle", 90, 8, 216)];
        var text = node.Child("Text").Fill(360, 0, 112, 6).Text("", TextStyles.Display(130) with { Outline = 11, Shadow = 9 }, TextAlign.Right);
        return node.CoinCounter(text, icons, node.Child("Done", active: false).Rect(Anchor.Right, -112, 4, 150, 150), node.Child("Burst").Rect(Anchor.Left, 198, 0));

        Image Icon(string name, float x, float y, float size) =>
            node.Child(name).Rect(Anchor.Left, x, y, size, size).Picture("kit/icons/currency_basic");
    }

    /// <summary>Adds a counter that runs an amount down, with the given text and icons.</summary>
    /// <param name="done">Where a check mark replaces the text at the end.</param>
    /// <param name="burst">Where the coins burst out.</param>
    public static CoinRewardCurrencyComp CoinCounter(this TemplateNode node, Label text, Image[] icons, TemplateNode done, TemplateNode burst)
    {
        done.Centered().Picture("kit/icons/check");
        done.Add<Animator>(animator => (animator.Machine, animator.IsUnscaled) = (pop, true));
        var effect = burst.Add<OnActionCreateParticleEffect>(effect => effect.visualLayer = Layers.UI);
        var dispatcher = burst.Add<BaseDispatcher>();
        return node.Add<CoinRewardCurrencyComp>(amount =>
        {
            (amount.textMesh, amount.icons, amount.particleCreator, amount.burstDispatcher) = (text, icons, effect, dispatcher);
            amount.doneSign = done.Object;
            (amount.gainCoinClip, amount.gainGemClip) = (Clip("coin_gain_loop"), Clip("gem_gain_loop"));
        });

        AudioClip Clip(string name) => node.Resources.Load<AudioClip>("audio/effects/" + name);
    }

    /// <summary>Adds the layer in which coins fly across a screen, in front of the bar with the totals.</summary>
    public static void CoinFlight(this TemplateNode node)
    {
        node.Fill().OwnLayer(ScreenLayer.Flights);
        var coin = node.Child("Coin", active: false).Rect(Anchor.Center, 0, 0, 106, 106).Picture("kit/icons/currency_basic");
        var sparks = node.Child("Sparks").Rect(Anchor.Center).Sparkles(rate: 0, burst: 0, speed: 240);
        node.Add<CoinFlight>(flight => (flight.coin, flight.sparks) = (coin, sparks));
    }
}
