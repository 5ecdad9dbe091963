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
    sealed record WindowKind(string Name, bool IsClosedByEscape, Action<Container> Open);

    static readonly WindowKind[] windowsInAllScenes =
    [
        new("Notice", true, static services => services.Resolve<OnlineGameModal.Factory>().Create(new() { canCancel = true })),
        new("Retry", false, static services => services.Resolve<OnlineRetryModal.Factory>().Create("", static _ => { })),
        new("Failure", false, static services => services.Resolve<OnlineSyncErrorModal.Factory>().Create("", actionOnDismissal: null)),
        new("Advertisement", true, static services => services.Instantiator.Copy<HouseAdScreen>(HouseAdScreen.Template).Show(posterIndex: 0, isRewarded: true, static _ => { })),
        new("Coins", false, static services => Show(services.Resolve<CoinRewardPanel.Factory>().Create([new(CurrencyType.BasicCurrency, 9)], []))),
        new("Video", true, static services => services.Resolve<SequencePanelService>()
            .RewardedVideoSequenceBattleDoubler(basePanel: null, [new(CurrencyType.BasicCurrency, 9)])),
        new("Sale", true, static services => services.Resolve<SequencePanelService>().RequestSell(cost: null,
            [new(SellItemPanel.InventoryFullType.ALIEN, services.Resolve<IReadableInventory>().GetAllAliens()[0].ItemInformation.InstanceID, new(CurrencyType.PremiumCurrency, 9))], basePanel: null)),
    ];

    static readonly Dictionary<string, WindowKind[]> windowKindsByScene = new()
    {
        [MenuScene.Name] =
        [
            .. windowsInAllScenes,
            new("Update", true, static services => services.Resolve<OnlineAppUpdateModal.Factory>().Create(AppUpdateState.UpdateAvailable, "9", actionDismissed: null)),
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
            .. windowsInAllScenes,
            new("Options", true, static services => services.Instantiator.Copy<ProgressionMapOptionsModal>(ProgressionMapOptionsModal.Template).OpenModal()),
            new("Account", true, static services => services.Instantiator.Copy<AccountLinkModal>(AccountLinkModal.Template).OpenModal()),
        ],
        [BattleScene.Name] =
        [
            .. windowsInAllScenes,
            new("Pause", true, static services => services.Instantiator.Copy<PausePanel>(PausePanel.Template).OpenModal()),
            new("Comfort", true, static services => services.Resolve<Instantiator>().Copy<RewardVideoModalDefeat>(RewardVideoModalDefeat.Template)),
        ],
    };

    /// <summary>The number of frames after which a window is fully open and no longer ignores hasty taps.</summary>
    const int FramesToOpen = 45;

    readonly Random random = new(5);
    /// <summary>The buttons that have reacted to the last tap, with the window that contains them.</summary>
    readonly List<(Selectable Button, FrontWindow? Window, (float, int, int) DrawOrder)> tappedButtons = [];
    readonly HashSet<Selectable> observedButtons = [];

    /// <summary>The windows that were opened, and in which frame.</summary>
    readonly Dictionary<FrontWindow, (bool IsClosedByEscape, int Frame)> openedWindows = [];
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
            if (isInShop) services.Resolve<GameHud>().SendToShop(config: null);
            game.Step(60);
            // Keeps a battle going: the next 500 blows of each side do no damage, and the debug buttons, which could end it, are removed.
            if (services.TryResolve<VellCombatSystem>() is { } combatSystem)
                for (int blow = 0; blow < 1000; blow++) combatSystem.SetDamageOverrideForSide((Side)(blow % 2), 0);
            game.World.Scenes.Find<VellCombatDebug>()?.Object.Destroy();
            var windowKinds = windowKindsByScene[scene];
            for (int i = 0; i < windowKinds.Length; i++)
                for (int j = i; j < windowKinds.Length; j++)
                {
                    // Each pair is tested in one of its two orders.
                    bool isSwapped = random.Next(2) > 0;
                    TestPair(services, windowKinds[isSwapped ? j : i], windowKinds[isSwapped ? i : j]);
                }
        }
    }

    /// <summary>Opens two windows and taps and presses Escape, at most 12 times, until both are closed.</summary>
    void TestPair(Container services, WindowKind first, WindowKind second)
    {
        string pair = $"{first.Name} and then {second.Name}";
        string screenBefore = DescribeScreenBelow(services);
        bool canTapCurrencies = services.Resolve<GameHud>().FadeGroup!.Interactable;
        Open(services, first);
        Step(random.Next(FramesToOpen + 10));
        Open(services, second);
        for (int i = 0; i < 12 && GetFrontWindow() != null; i++)
        {
            Step(random.Next(3) == 0 ? FramesToOpen : random.Next(6));
            // A window that is no longer visible needs another frame to end.
            if (GetFrontWindow() is not { } front || Step(1) != front) continue;
            if (random.Next(3) == 0) PressEscape(front, pair);
            else Tap(front, pair);
            Assert.True(screenBefore == DescribeScreenBelow(services), $"{pair}: what lies below has changed from '{screenBefore}' to '{DescribeScreenBelow(services)}'");
        }
        foreach (var window in GetWindows())
        {
            // Not destroyed but closed: callers wait for the end of an advertisement, and the map's options open the same login window again.
            if (window is HouseAdScreen ad) ad.Close();
            else if (window is AccountLinkModal login) login.CloseModal();
            else window.Object.Destroy();
        }
        Step(10);
        Assert.True(GetFrontWindow() == null && services.Resolve<Foreground>().Foremost == null, $"{pair}: something is left");
        Assert.True(canTapCurrencies == services.Resolve<GameHud>().FadeGroup!.Interactable, $"{pair}: the currencies stay locked");
        Assert.False(services.Resolve<BackButtonController>().HideLenses.AnyLensesExist(), $"{pair}: the way back stays hidden");
        openedWindows.Clear();
    }

    void Open(Container services, WindowKind kind)
    {
        var windowsBefore = GetWindows();
        kind.Open(services);
        Step(1);
        var window = GetWindows().Find(window => !windowsBefore.Contains(window));
        Assert.True(window != null, $"{kind.Name} doesn't open");
        openedWindows[window!] = (kind.IsClosedByEscape, frame);
    }

    void PressEscape(FrontWindow front, string pair)
    {
        var openWindows = GetWindows();
        bool isEnding = openWindows.RemoveAll(IsClosing) > 0;
        // A text field that is being edited handles Escape itself.
        bool isNothingSelected = EventSystem.Current!.Selected == null;
        game.Press(Key.Escape);
        frame++;
        // When one window ends, others may end with it.
        if (isEnding || !front.IsAlive()) return;
        Assert.True(GetWindows().Count <= openWindows.Count, $"{pair}: Escape opened another window");
        foreach (var window in openWindows)
            if (window != front) Assert.False(IsClosing(window), $"{pair}: Escape was heard by {window}, behind {front}");
        if (isNothingSelected && frame - openedWindows[front].Frame > FramesToOpen)
            Assert.True(openedWindows[front].IsClosedByEscape == IsClosing(front), $"{pair}: Escape does to {front} what it shouldn't");
    }

    /// <summary>Taps on any button that exists, even behind the windows, or on a random place of the screen.</summary>
    void Tap(FrontWindow front, string pair)
    {
        var buttons = game.World.Scenes.Loaded.SelectMany(static scene => scene.Roots).SelectMany(static root => root.GetAllInChildren<Selectable>()).ToList();
        foreach (var button in buttons)
            if (observedButtons.Add(button)) button.OnTapped += _ => tappedButtons.Add((button, button.Object.GetInParents<FrontWindow>(), DrawOrderOf(button.Object.GetInParents<Canvas>()!)));
        var target = buttons[random.Next(buttons.Count)];
        var screenPosition = target.Object.GetInParents<Canvas>()!.RenderCamera!.WorldToScreen(target.Transform.Position);
        var pixel = random.Next(4) == 0 ? new(random.Next(game.World.Screen.Width), random.Next(game.World.Screen.Height)) : new Vector2(screenPosition.X, screenPosition.Y);
        var drawOrder = DrawOrderOf(front.Object.GetInChildren<Canvas>()!);
        tappedButtons.Clear();
        game.Fingers.Down(pixel);
        Step(1);
        game.Fingers.Up(pixel);
        Step(1);
        Assert.All(tappedButtons, tap => Assert.True(tap.Window == front || tap.DrawOrder.CompareTo(drawOrder) > 0, $"{pair}: a finger reached {tap.Button}, behind {front}"));
    }

    /// <summary>Runs frames and returns the window that is in front afterwards.</summary>
    FrontWindow? Step(int frames)
    {
        game.Step(frames);
        frame += frames;
        return GetFrontWindow();
    }

    List<FrontWindow> GetWindows()
    {
        var windows = game.World.Scenes.Loaded.SelectMany(static scene => scene.Roots).SelectMany(static root => root.GetAllInChildren<FrontWindow>())
            .Where(static window => window.IsAlive() && window.LocksBelow && IsSeen(window)).ToList();
        // Some windows open others, which aren't registered yet.
        foreach (var window in windows) openedWindows.TryAdd(window, (IsClosedByEscape: true, frame));
        return windows;
    }

    /// <summary>Returns the window that the player sees in front, which is the one drawn last, or null if there is none.</summary>
    FrontWindow? GetFrontWindow() => GetWindows().MaxBy(window => (DrawOrderOf(window.Object.GetInChildren<Canvas>()!), openedWindows[window].Frame));

    static (float, int, int) DrawOrderOf(Canvas canvas) => (canvas.RenderCamera!.Depth, canvas.Root.SortingLayer, canvas.Root.SortingOrder);

    static bool IsSeen(FrontWindow window) => window.Object.GetInChildren<Graphic>() != null;

    static bool IsClosing(FrontWindow window) => !window.IsAlive() || window switch
    {
        HouseAdScreen ad => ad.IsLeaving,
        // The banner's IsHidden isn't a bool, but refers to a parameter of the animator that is called its Parent.
        LiveOpsBanner banner => banner.IsHidden.Parent!.GetBool("IsHidden"),
        _ => !window.Object.GetInChildren<Animator>()!.GetBool("Active"),
    };

    /// <summary>Describes everything that a tap on something behind the windows could change.</summary>
    string DescribeScreenBelow(Container services) => string.Join(", ", game.World.Scenes.Active!.Name,
        services.TryResolve<PanelNavigationController>()?.CurrentPanel, services.Resolve<BackButtonController>().ActiveButtons.Count,
        services.TryResolve<PausePanel>()?.ModalFullyClosed.Current);

    static void Show(SequencePanel panel) => panel.SetActive(setTo: true, skipIn: false);
}
