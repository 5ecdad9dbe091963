/*
 * Plays the panels for rewards, coins, sales and video offers on a simulated screen and checks
 * what the player sees, in which order and for how long. The constructor installs the services,
 * sets up the stage and earns 100 premium currency, the balance from which the tests count. Time
 * passes only when a test steps the screen, through Step, Wait or WaitUntilResolved, and the last
 * one also taps for the player. Between the steps, the tests find the open panel and the shown
 * amounts by searching the objects of the scene, so they see the display and not the stored
 * balance.
 */
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using Vell.App.Debug;
using Vell.Game.Menu;
using Vell.Game.Services;

namespace Vell.Tests.Rewards;

public sealed class SequencePanelTests : IDisposable
{
    readonly TestScreen screen = new(new MatchGameTouchInputModule());
    readonly RewardStage stage;

    public SequencePanelTests()
    {
        GalleryServices.Install(screen.Test.Scene.Container);
        stage = RewardStage.SetUp(screen.Canvas);
        stage.Earn(CurrencyType.PremiumCurrency, 100);
        screen.Step();
    }

    public void Dispose() => screen.Dispose();

    int NewAlienCount => stage.Services.Resolve<BreadcrumbManager>().NewTorks.Current;

    /// <summary>
    /// Reads what the display shows, which may differ from the real balance while a lens or a panel
    /// holds an amount back. Single throws unless the HUD has exactly one display for the currency.
    /// </summary>
    int GetShownAmount(CurrencyType type) => stage.Services.Resolve<GameHud>().Object.GetAllInChildren<CurrencyDisplay>()
        .Single(display => display.CurrencyType == type).ShownAmount;

    IEnumerable<T> FindAll<T>() where T : class => screen.Test.Scene.Roots.SelectMany(root => root.GetAllInChildren<T>());
    /// <summary>
    /// A completed panel may still be in the scene, so being found isn't enough to count as open.
    /// Returns null when no panel of the type is running.
    /// </summary>
    T? FindOpen<T>() where T : SequencePanel => FindAll<T>().FirstOrDefault(panel => !panel.IsComplete);
    /// <summary>
    /// A second has 60 frames, and a fraction of a frame is cut off: Wait(.5) steps 30 frames.
    /// </summary>
    void Wait(double seconds) => screen.Step((int)(seconds * 60));

    /// <summary>Waits until the promise resolves, and returns after how many seconds. Taps only when a reward asks for it.</summary>
    double WaitUntilResolved(IPromise promise, Action? eachFrame = null)
    {
        int frames = 0;
        // Gives up after 1800 frames, or 30 seconds, so that a sequence that hangs fails the test
        // instead of blocking it.
        for (; promise.IsPending() && frames < 30 * 60; frames++)
        {
            screen.Step();
            // Runs before the tap, so the callback sees each reward at least once before the tap
            // can dismiss it.
            eachFrame?.Invoke();
            if (FindOpen<RewardPanel>() is { tapToContinue.IsActive: true }) screen.Tap(500, 1200);
        }
        // The loop also ends when the promise is rejected or the time is up. Both fail here.
        Assert.True(promise.IsResolved());
        return frames / 60d;
    }

    [Fact]
    public void Rewards_are_shown_one_by_one_and_new_aliens_count_only_after_they_were_shown()
    {
        var rewards = stage.CreateEmptyRewards();
        rewards.soldTorkRewardItem.Add(stage.AddAlien("clackra", tier: 1, addsToInventory: false));
        rewards.collectedTorkRewardItem.AddRange([stage.AddAlien("bolgrum", tier: 2), stage.AddAlien("lumbell", tier: 1)]);
        rewards.collectedCharacterRewardItem.Add(stage.AddHero("nima", tier: 1));
        rewards.collectedLootRewardItem.Add(stage.AddCrystal("crystal_common"));
        List<string> shownIds = [];
        List<int> newAlienCounts = [];

        WaitUntilResolved(stage.Panels.RewardSequence(rewards, basePanel: null), () =>
        {
            if (FindOpen<RewardPanel>() is not { ReferenceElement: { } element }) return;
            if (shownIds.LastOrDefault() != element.InstanceID) shownIds.Add(element.InstanceID);
            // Runs every frame but records only changes. The default of -1 is needed to record the
            // initial 0, which would otherwise equal the default of an empty list.
            if (newAlienCounts.LastOrDefault(-1) != NewAlienCount) newAlienCounts.Add(NewAlienCount);
        });
        // The numbers follow the order in which the rewards were added above. The sold alien, which was the first one, comes last.
        Assert.Equal(["lootbox-gallery4", "character-gallery3", "alien-gallery1", "alien-gallery2", "alien-gallery0"], shownIds);
        // The two collected aliens raise the count one at a time. The crystal, the hero and the
        // sold alien don't change it.
        Assert.Equal([0, 1, 2], newAlienCounts);
    }

    [Fact]
    public void Only_the_first_copy_of_a_hero_or_an_alien_is_announced_as_new()
    {
        var rewards = stage.CreateEmptyRewards();
        rewards.collectedCharacterRewardItem.AddRange([stage.AddHero("nima", tier: 1), stage.AddHero("nima", tier: 2)]);
        rewards.collectedTorkRewardItem.AddRange([stage.AddAlien("bolgrum", tier: 1), stage.AddAlien("bolgrum", tier: 2)]);
        var isNewById = new OrderedDictionary<string, bool>();
        WaitUntilResolved(stage.Panels.RewardSequence(rewards, basePanel: null), () =>
        {
            // Overwritten in each frame, so the last frame of a reward decides. Setting an
            // existing key keeps its position, so the values stay in the order of appearance: both
            // heroes, then both aliens.
            if (FindOpen<RewardPanel>() is { ReferenceElement: { } element } panel) isNewById[element.InstanceID] = panel.Headings.Any(static heading => heading.IsActive);
        });
        Assert.Equal([true, false, true, false], isNewById.Values);
    }

    [Fact]
    public void The_currency_display_counts_up_to_the_rewarded_amount_without_a_jump()
    {
        var hud = stage.Services.Resolve<GameHud>();
        // Holds the display at 0 although the 1000 coins are earned right below.
        var freezeLens = hud.RequestCurrencyFreezeLens(CurrencyType.BasicCurrency);
        var rewards = stage.CreateEmptyRewards();
        rewards.collectedCurrencyReward.AddRange([stage.Earn(CurrencyType.BasicCurrency, 1000), stage.Earn(CurrencyType.PremiumCurrency, 5)]);
        screen.Step(5);
        Assert.Equal(0, GetShownAmount(CurrencyType.BasicCurrency));

        var sequence = stage.Panels.RewardSequence(rewards, basePanel: null);
        // The sequence has to be started before the lens ends, with no frame in between. Otherwise
        // the display could show all 1000 coins at once.
        freezeLens.Finish();
        int previousAmount = 0;
        WaitUntilResolved(sequence, () =>
        {
            // The previous amount is also the lower bound, so the display may never count
            // backwards. At 60 coins a frame at most, 1000 coins take at least 17 frames.
            int amount = GetShownAmount(CurrencyType.BasicCurrency);
            // In each frame, a few dozen coins at most.
            Assert.InRange(amount, previousAmount, previousAmount + 60);
            previousAmount = amount;
        });
        // The player had 100 gems before.
        Assert.Equal((1000, 100 + 5), (previousAmount, GetShownAmount(CurrencyType.PremiumCurrency)));
    }

    [Fact]
    public void A_tap_speeds_up_the_current_reward_but_not_the_next_one()
    {
        double normalDuration = WaitUntilResolved(RevealAlien());
        var hurriedReward = RevealAlien();
        Wait(.5);
        screen.Tap(500, 1200);
        // WaitUntilResolved counts from its own call, so the half second that passed before the
        // tap is added back.
        Assert.InRange(WaitUntilResolved(hurriedReward) + .5, 0, normalDuration / 2);
        // A third reward takes as long as the first one again, so the hurry doesn't carry over
        // from the second.
        Assert.Equal(normalDuration, WaitUntilResolved(RevealAlien()), tolerance: .2);

        IPromise RevealAlien()
        {
            var rewards = stage.CreateEmptyRewards();
            rewards.collectedTorkRewardItem.Add(stage.AddAlien("bolgrum", tier: 5));
            return stage.Panels.RewardSequence(rewards, basePanel: null);
        }
    }

    [Fact]
    public void A_hero_whose_picture_is_missing_does_not_block_the_reward_sequence()
    {
        screen.Test.ExpectsErrors = true;
        var hero = stage.AddHero("nima", tier: 2);
        ((CharacterBaseScriptable)hero.Representation.CharacterBase)._highResUIAsset = new() { SpriteWeakAsset = new("Resources/nowhere") };
        var rewards = stage.CreateEmptyRewards();
        rewards.collectedCharacterRewardItem.Add(hero);
        // The promise has to resolve despite the missing picture, and no panel may be left open a
        // second later.
        WaitUntilResolved(stage.Panels.RewardSequence(rewards, basePanel: null));
        Wait(1);
        Assert.Null(FindOpen<RewardPanel>());
    }

    [Fact]
    public void A_reward_that_cannot_be_shown_ends_the_sequence_but_unloading_the_scene_does_not()
    {
        screen.Test.ExpectsErrors = true;
        var rewards = stage.CreateEmptyRewards();
        // Sold aliens are shown last, so the valid alien comes first and the null entry fails in
        // the middle of a running sequence. The promise must resolve even so.
        rewards.soldTorkRewardItem.Add(null!);
        rewards.collectedTorkRewardItem.Add(stage.AddAlien("bolgrum", tier: 1));
        WaitUntilResolved(stage.Panels.RewardSequence(rewards, basePanel: null));
        Wait(1);
        Assert.Null(FindOpen<RewardPanel>());

        // In the game, the object that runs the sequence may be destroyed before the service. Here, any component will do to run it.
        var sequenceEnd = new Deferred();
        // The test passes in its own Deferred to see whether the sequence reports an end after the
        // component that runs it is gone.
        screen.Canvas.Add<Bump>().StartRoutine(stage.Panels.DoRewardSequence(rewards, sequenceEnd, skipWhiteFadeIn: true, visualizeCurrency: true, basePanel: null));
        Wait(1);
        screen.World.Scenes.Unload(screen.Test.Scene);
        Assert.True(sequenceEnd.IsPending());
    }

    [Fact]
    public void The_coin_panel_completes_even_if_nothing_held_its_amounts_back_from_the_display()
    {
        // With no lenses passed in, the panel has nothing to release when its coins arrive, yet it
        // must still complete.
        var panel = stage.Services.Resolve<CoinRewardPanel.Factory>().Create([new(CurrencyType.BasicCurrency, 7)], lenses: []);
        panel.SetActive(true, skipIn: true);
        Assert.False(panel.IsComplete);
        Wait(3);
        Assert.True(panel.IsComplete);
    }

    [Fact]
    public void Sales_are_confirmed_one_by_one_and_a_cancelled_one_ends_the_request()
    {
        var request = stage.Panels.RequestSell(
            cost: new(CurrencyType.PremiumCurrency, 50), [CreateSale("bolgrum"), CreateSale("clackra"), CreateSale("lumbell")], basePanel: null);
        // The player has 100 gems. The display subtracts the cost, and adds 30 for each confirmed sale.
        Wait(1);
        Assert.Equal(50, GetShownAmount(CurrencyType.PremiumCurrency));

        // Stands for the player's confirmation of the first sale, after which the panel for the
        // second one opens.
        FindOpen<SellItemPanel>()!.CompletionPromise.Resolve();
        Wait(1);
        Assert.Equal(80, GetShownAmount(CurrencyType.PremiumCurrency));

        FindOpen<SellItemPanel>()!.Cancel();
        Wait(1);
        Assert.Equal("Failed to sell", request.Error!.Message);
        // The cancellation undoes both provisional changes, the cost of 50 and the 30 of the
        // confirmed sale, so the display returns to 100 and not to 80 or 130. The third sale is
        // never offered.
        Assert.Equal(100, GetShownAmount(CurrencyType.PremiumCurrency));
        Assert.Null(FindOpen<SellItemPanel>());

        SellItemPanel.Config CreateSale(string alien) =>
            new(SellItemPanel.InventoryFullType.ALIEN, stage.AddAlien(alien, tier: 1).ItemInformation.InstanceID, new(CurrencyType.PremiumCurrency, 30));
    }

    [Fact]
    public void The_music_returns_when_the_reward_panels_are_destroyed_during_a_video_offer()
    {
        var music = stage.Services.Resolve<AudioPlayer>().MusicBackgroundVolLensManager;
        stage.Panels.RewardedVideoSequenceBattleDoubler(basePanel: null, [new(CurrencyType.BasicCurrency, 10)]);
        Assert.True(music.AnyLensesExist());

        stage.Panels.Object.Destroy();
        // Nobody answers the offer, so destroying the panels is the only thing that can end the
        // music lens.
        screen.Step(2);
        Assert.False(music.AnyLensesExist());
    }
}
