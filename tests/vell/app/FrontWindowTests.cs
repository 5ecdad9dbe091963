using Kestra.Vantrel.IAP;
using Kestra.Vantrel.Util.Lenses;
using R3;
using Vell.App;
using Vell.Game.Ads;
using Vell.Game.Battle;
using Vell.Game.LiveEvents;
using Vell.Game.Menu;
using Vell.Game.Online;
using Vell.Game.Profile;
using Vell.Game.Shop;
using Vell.Game.WorldMap;

namespace Vell.Tests.App;

/// <summary>
/// Opens any two windows one after the other, taps on random buttons and presses Escape at random moments. Only the window that is drawn
/// in front may react, and nothing may be left of either window once both are closed.
/// </summary>
public sealed class FrontWindowTests
{
    /// <param name="IsClosedByEscape">False for windows with a question that has to be answered.</param>
    sealed record Kind(string Name, bool IsClosedByEscape, Action<Container> Open);

    static readonly Kind[] everywhere =
    [
        new("Notice", true, static services => services.Resolve<OnlineGameModal.Factory>().Create(new() { canCancel = true })),
        new("Retry", false, static services => services.Resolve<OnlineRetryModal.Factory>().Create("", static _ => { })),
        new("Failure", false, static services => services.Resolve<OnlineSyncErrorModal.Factory>().Create("", null)),
        new("Advertisement", true, static services => services.Instantiator.Copy<HouseAdScreen>(HouseAdScreen.Template).Show(0, true, static _ => { })),
        new("Coins", false, static services => Show(services.Resolve<CoinRewardPanel.Factory>().Create([new(CurrencyType.BasicCurrency, 9)], []))),
        new("Video", true, static services => services.Resolve<SequencePanelService>()
            .RewardedVideoSequenceBattleDoubler(null, [new(CurrencyType.BasicCurrency, 9)])),
        new("Sale", true, static services => services.Resolve<SequencePanelService>().RequestSell(null,
            [new(SellItemPanel.InventoryFullType.ALIEN, services.Resolve<IReadableInventory>().GetAllAliens()[0].ItemInformation.InstanceID, new(CurrencyType.PremiumCurrency, 9))], null)),
    ];

    static readonly Dictionary<string, Kind[]> kinds = new()
    {
        [MenuScene.Name] =
        [
            .. everywhere,
            new("Update", true, static services => services.Resolve<OnlineAppUpdateModal.Factory>().Create(AppUpdateState.UpdateAvailable, "9", null)),
            new("Leaving", true, static services => services.Instantiator.Copy<LeaveGameModal>(LeaveGameModal.Template).OpenModal()),
            new("Message", true, static services => services.Resolve<MessageModal.Factory>().Create("")),
            new("Birthday", false, static services => services.Resolve<AgeGateModal.Factory>().Create()),
            new("Title", true, static services => Show(services.Instantiator.Copy<TitleCardPanel>(TitleCardPanel.Template))),
            new("Announcement", true, static services => services.Resolve<GRBAnnouncementDatabase>().Announcements.Values.First().Factory.Create().Show()),
            new("Payment", true, static services => services.Resolve<StoreSheet.Factory>().Create(new StorePurchasableProduct("", "", "", 1), static _ => { })),
            new("Purchase", true, static services => services.Resolve<ShopPurchaseModal.Pool>()
                .Spawn(new() { CostText = Observable.Return("1"), CheckCanMakePurchase = static () => true }).Panel.SetActive(true)),
        ],
        [MapScene.Name] =
        [
            .. everywhere,
            new("Options", true, static services => services.Instantiator.Copy<ProgressionMapOptionsModal>(ProgressionMapOptionsModal.Template).OpenModal()),
            new("Account", true, static services => services.Instantiator.Copy<AccountLinkModal>(AccountLinkModal.Template).OpenModal()),
        ],
        [BattleScene.Name] =
        [
            .. everywhere,
            new("Pause", true, static services => services.Instantiator.Copy<PausePanel>(PausePanel.Template).OpenModal()),
            new("Comfort", true, static services => services.Resolve<Instantiator>().Copy<RewardVideoModalDefeat>(RewardVideoModalDefeat.Template)),
        ],
    };

    /// <summary>The number of frames after which a window is fully open and no longer ignores hasty taps.</summary>
    const int Settled = 45;

    readonly Random random = new(5);
    readonly List<(Selectable Button, FrontWindow? Window, (float, int, int) Place)> tapped = [];
    readonly HashSet<Selectable> observedButtons = [];
    readonly Dictionary<FrontWindow, (bool IsClosedByEscape, int Frame)> opened = [];
    TestGame game = null!;
    int frame;

    [Theory]
    [InlineData(MenuScene.Name, false)]
    [InlineData(MenuScene.Name, true)]
    [InlineData(MapScene.Name, false)]
    [InlineData(BattleScene.Name, false)]
    public void Only_the_foremost_of_two_windows_reacts_to_taps_and_Escape(string scene, bool isInShop)
    {
        using (game = new(scene))
        {
            game.Until(() => game.World.Scenes.Find<LoadingPanel>()!.IsOffscreen);
            game.Step(60);
            var services = game.World.Scenes.Find(scene)!.Container;
            if (isInShop) services.Resolve<GameHud>().SendToShop(null);
            game.Step(60);
            // Keeps the fight going: the next 500 blows of each side do no damage, and the debug buttons, which could end it, are removed.
            if (services.TryResolve<VellCombatSystem>() is { } combatSystem)
                for (int blow = 0; blow < 1000; blow++) combatSystem.SetDamageOverrideForSide((Side)(blow % 2), 0);
            game.World.Scenes.Find<VellCombatDebug>()?.Object.Destroy();
            var windowKinds = kinds[scene];
            for (int i = 0; i < windowKinds.Length; i++)
                for (int j = i; j < windowKinds.Length; j++)
                {
                    bool isSwapped = random.Next(2) > 0;
                    TestPair(services, windowKinds[isSwapped ? j : i], windowKinds[isSwapped ? i : j]);
                }
        }
    }

    void TestPair(Container services, Kind first, Kind second)
    {
        string pair = $"{first.Name} and then {second.Name}";
        string before = Below(services);
        bool hasShop = services.Resolve<GameHud>().FadeGroup!.Interactable;
        Open(services, first);
        Step(random.Next(Settled + 10));
        Open(services, second);
        for (int i = 0; i < 12 && Front() != null; i++)
        {
            Step(random.Next(3) == 0 ? Settled : random.Next(6));
            // A window that is no longer visible needs another frame to end.
            if (Front() is not { } front || Step(1) != front) continue;
            if (random.Next(3) == 0) PressEscape(front, pair);
            else Tap(front, pair);
            Assert.True(before == Below(services), $"{pair}: what lies below has changed from '{before}' to '{Below(services)}'");
        }
        foreach (var window in Windows())
        {
            // Not destroyed but closed: callers wait for the end of an advertisement, and the map's options open the same login window again.
            if (window is HouseAdScreen ad) ad.Close();
            else if (window is AccountLinkModal login) login.CloseModal();
            else window.Object.Destroy();
        }
        Step(10);
        Assert.True(Front() == null && services.Resolve<Foreground>().Foremost == null, $"{pair}: something is left");
        Assert.True(hasShop == services.Resolve<GameHud>().FadeGroup!.Interactable, $"{pair}: the currencies stay locked");
        Assert.False(services.Resolve<BackButtonController>().HideLenses.AnyLensesExist(), $"{pair}: the way back stays hidden");
        opened.Clear();
    }

    void Open(Container services, Kind kind)
    {
        var windowsBefore = Windows();
        kind.Open(services);
        Step(1);
        var window = Windows().Find(window => !windowsBefore.Contains(window));
        Assert.True(window != null, $"{kind.Name} doesn't open");
        opened[window!] = (kind.IsClosedByEscape, frame);
    }

    void PressEscape(FrontWindow front, string pair)
    {
        var openWindows = Windows();
        bool isEnding = openWindows.RemoveAll(IsLeaving) > 0;
        // A text field that is being edited handles Escape itself.
        bool isNothingSelected = EventSystem.Current!.Selected == null;
        game.Press(Key.Escape);
        frame++;
        // When one window ends, others may end with it.
        if (isEnding || !front.IsAlive()) return;
        Assert.True(Windows().Count <= openWindows.Count, $"{pair}: Escape opened another window");
        foreach (var window in openWindows)
            if (window != front) Assert.False(IsLeaving(window), $"{pair}: Escape was heard by {window}, behind {front}");
        if (isNothingSelected && frame - opened[front].Frame > Settled)
            Assert.True(opened[front].IsClosedByEscape == IsLeaving(front), $"{pair}: Escape does to {front} what it shouldn't");
    }

    /// <summary>Taps on any button that exists, even behind the windows, or on a random place of the screen.</summary>
    void Tap(FrontWindow front, string pair)
    {
        var buttons = game.World.Scenes.Loaded.SelectMany(static scene => scene.Roots).SelectMany(static root => root.GetAllInChildren<Selectable>()).ToList();
        foreach (var button in buttons)
            if (observedButtons.Add(button)) button.OnTapped += _ => tapped.Add((button, button.Object.GetInParents<FrontWindow>(), DrawOrderOf(button.Object.GetInParents<Canvas>()!)));
        var target = buttons[random.Next(buttons.Count)];
        var screenPosition = target.Object.GetInParents<Canvas>()!.RenderCamera!.WorldToScreen(target.Transform.Position);
        var pixel = random.Next(4) == 0 ? new(random.Next(game.World.Screen.Width), random.Next(game.World.Screen.Height)) : new Vector2(screenPosition.X, screenPosition.Y);
        var drawOrder = DrawOrderOf(front.Object.GetInChildren<Canvas>()!);
        tapped.Clear();
        game.Fingers.Down(7, pixel);
        Step(1);
        game.Fingers.Up(7, pixel);
        Step(1);
        Assert.All(tapped, tap => Assert.True(tap.Window == front || tap.Place.CompareTo(drawOrder) > 0, $"{pair}: a finger reached {tap.Button}, behind {front}"));
    }

    FrontWindow? Step(int frames)
    {
        game.Step(frames);
        frame += frames;
        return Front();
    }

    List<FrontWindow> Windows()
    {
        var windows = game.World.Scenes.Loaded.SelectMany(static scene => scene.Roots).SelectMany(static root => root.GetAllInChildren<FrontWindow>())
            .Where(static window => window.IsAlive() && window.LocksBelow && IsSeen(window)).ToList();
        // Some windows open others, which aren't registered yet.
        foreach (var window in windows) opened.TryAdd(window, (true, frame));
        return windows;
    }

    /// <summary>Returns the window that the player sees in front, which is the one drawn last, or null if there is none.</summary>
    FrontWindow? Front() => Windows().MaxBy(window => (DrawOrderOf(window.Object.GetInChildren<Canvas>()!), opened[window].Frame));

    static (float, int, int) DrawOrderOf(Canvas canvas) => (canvas.RenderCamera!.Depth, canvas.Root.SortingLayer, canvas.Root.SortingOrder);

    static bool IsSeen(FrontWindow window) => window.Object.GetInChildren<Graphic>() != null;

    static bool IsLeaving(FrontWindow window) => !window.IsAlive() || window switch
    {
        HouseAdScreen ad => ad.IsLeaving,
        LiveOpsBanner banner => banner.IsHidden.Parent!.GetBool("IsHidden"),
        _ => !window.Object.GetInChildren<Animator>()!.GetBool("Active"),
    };

    string Below(Container services) => string.Join(", ", game.World.Scenes.Active!.Name,
        services.TryResolve<PanelNavigationController>()?.CurrentPanel, services.Resolve<BackButtonController>().ActiveButtons.Count,
        services.TryResolve<PausePanel>()?.ModalFullyClosed.Current);

    static void Show(SequencePanel panel) => panel.SetActive(true, false);
}
