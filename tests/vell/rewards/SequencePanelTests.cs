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

    int NewAliens => stage.Services.Resolve<BreadcrumbManager>().NewTorks.Current;

    int Shown(CurrencyType type) => stage.Services.Resolve<GameHud>().Object.GetAllInChildren<CurrencyDisplay>()
        .Single(display => display.CurrencyType == type).ShownAmount;

    IEnumerable<T> Find<T>() where T : class => screen.Test.Scene.Roots.SelectMany(root => root.GetAllInChildren<T>());
    T? Open<T>() where T : SequencePanel => Find<T>().FirstOrDefault(panel => !panel.IsComplete);
    void Wait(double seconds) => screen.Step((int)(seconds * 60));

    /// <summary>Returns the seconds until the promise resolves, which may be 30 at most. Taps only when a reward asks for it.</summary>
    double TimeUntil(IPromise promise, Action? eachFrame = null)
    {
        int frames = 0;
        for (; promise.IsPending() && frames < 1800; frames++)
        {
            screen.Step();
            eachFrame?.Invoke();
            if (Open<RewardPanel>() is { tapToContinue.IsActive: true }) screen.Tap(500, 1200);
        }
        Assert.True(promise.IsResolved());
        return frames / 60d;
    }

    [Fact]
    public void Rewards_are_shown_one_by_one_and_new_aliens_count_only_after_they_were_shown()
    {
        var rewards = stage.CreateEmptyRewards();
        rewards.soldTorkRewardItem.Add(stage.AddAlien("clackra", 1, addsToInventory: false));
        rewards.collectedTorkRewardItem.AddRange([stage.AddAlien("bolgrum", 2), stage.AddAlien("lumbell", 1)]);
        rewards.collectedCharacterRewardItem.Add(stage.AddHero("nima", 1));
        rewards.collectedLootRewardItem.Add(stage.AddCrystal("crystal_common"));
        List<string> shownIds = [];
        List<int> counts = [];

        TimeUntil(stage.Panels.RewardSequence(rewards, null), () =>
        {
            if (Open<RewardPanel>() is not { ReferenceElement: { } element }) return;
            if (shownIds.LastOrDefault() != element.InstanceID) shownIds.Add(element.InstanceID);
            if (counts.LastOrDefault(-1) != NewAliens) counts.Add(NewAliens);
        });
        Assert.Equal(["lootbox-gallery4", "character-gallery3", "alien-gallery1", "alien-gallery2", "alien-gallery0"], shownIds);
        Assert.Equal([0, 1, 2], counts);
    }

    [Fact]
    public void Only_the_first_hero_or_alien_of_a_kind_is_announced_as_new()
    {
        var rewards = stage.CreateEmptyRewards();
        rewards.collectedCharacterRewardItem.AddRange([stage.AddHero("nima", 1), stage.AddHero("nima", 2)]);
        rewards.collectedTorkRewardItem.AddRange([stage.AddAlien("bolgrum", 1), stage.AddAlien("bolgrum", 2)]);
        var isNewById = new OrderedDictionary<string, bool>();
        TimeUntil(stage.Panels.RewardSequence(rewards, null), () =>
        {
            if (Open<RewardPanel>() is { ReferenceElement: { } element } panel) isNewById[element.InstanceID] = panel.Headings.Any(static heading => heading.IsActive);
        });
        Assert.Equal([true, false, true, false], isNewById.Values);
    }

    [Fact]
    public void The_currency_display_counts_up_to_the_rewarded_amount_without_a_jump()
    {
        var hud = stage.Services.Resolve<GameHud>();
        var freezeLens = hud.RequestCurrencyFreezeLens(CurrencyType.BasicCurrency);
        var rewards = stage.CreateEmptyRewards();
        rewards.collectedCurrencyReward.AddRange([stage.Earn(CurrencyType.BasicCurrency, 1000), stage.Earn(CurrencyType.PremiumCurrency, 5)]);
        screen.Step(5);
        Assert.Equal(0, Shown(CurrencyType.BasicCurrency));

        var sequence = stage.Panels.RewardSequence(rewards, null);
        freezeLens.Finish();
        int previousAmount = 0;
        TimeUntil(sequence, () =>
        {
            int amount = Shown(CurrencyType.BasicCurrency);
            Assert.InRange(amount, previousAmount, previousAmount + 60);
            previousAmount = amount;
        });
        Assert.Equal((1000, 105), (previousAmount, Shown(CurrencyType.PremiumCurrency)));
    }

    [Fact]
    public void A_tap_speeds_up_the_current_reward_but_not_the_next_one()
    {
        double normalDuration = TimeUntil(Reveal());
        var hurriedReward = Reveal();
        Wait(.5);
        screen.Tap(500, 1200);
        Assert.InRange(TimeUntil(hurriedReward) + .5, 0, normalDuration / 2);
        Assert.Equal(normalDuration, TimeUntil(Reveal()), .2);

        IPromise Reveal()
        {
            var rewards = stage.CreateEmptyRewards();
            rewards.collectedTorkRewardItem.Add(stage.AddAlien("bolgrum", 5));
            return stage.Panels.RewardSequence(rewards, null);
        }
    }

    [Fact]
    public void A_hero_whose_picture_is_missing_does_not_block_the_reward_sequence()
    {
        screen.Test.ExpectsErrors = true;
        var hero = stage.AddHero("nima", 2);
        ((CharacterBaseScriptable)hero.Representation.CharacterBase)._highResUIAsset = new() { SpriteWeakAsset = new("Resources/nowhere") };
        var rewards = stage.CreateEmptyRewards();
        rewards.collectedCharacterRewardItem.Add(hero);
        TimeUntil(stage.Panels.RewardSequence(rewards, null));
        Wait(1);
        Assert.Null(Open<RewardPanel>());
    }

    [Fact]
    public void A_reward_that_cannot_be_shown_ends_the_sequence_but_unloading_the_scene_does_not()
    {
        screen.Test.ExpectsErrors = true;
        var rewards = stage.CreateEmptyRewards();
        rewards.soldTorkRewardItem.Add(null!);
        rewards.collectedTorkRewardItem.Add(stage.AddAlien("bolgrum", 1));
        TimeUntil(stage.Panels.RewardSequence(rewards, null));
        Wait(1);
        Assert.Null(Open<RewardPanel>());

        // The object that runs the sequence may be destroyed before the service.
        var sequenceEnd = new Deferred();
        screen.Canvas.Add<Bump>().StartRoutine(stage.Panels.DoRewardSequence(rewards, sequenceEnd, skipWhiteFadeIn: true, visualizeCurrency: true, null));
        Wait(1);
        screen.World.Scenes.Unload(screen.Test.Scene);
        Assert.True(sequenceEnd.IsPending());
    }

    [Fact]
    public void The_coin_panel_completes_even_if_nothing_held_its_amounts_back_from_the_display()
    {
        var panel = stage.Services.Resolve<CoinRewardPanel.Factory>().Create([new(CurrencyType.BasicCurrency, 7)], []);
        panel.SetActive(true, skipIn: true);
        Assert.False(panel.IsComplete);
        Wait(3);
        Assert.True(panel.IsComplete);
    }

    [Fact]
    public void Sales_are_confirmed_one_by_one_and_a_cancelled_one_ends_the_request()
    {
        var answer = stage.Panels.RequestSell(new(CurrencyType.PremiumCurrency, 50), [Sale("bolgrum"), Sale("clackra"), Sale("lumbell")], null);
        Wait(1);
        Assert.Equal(50, Shown(CurrencyType.PremiumCurrency));

        Open<SellItemPanel>()!.CompletionPromise.Resolve();
        Wait(1);
        Assert.Equal(80, Shown(CurrencyType.PremiumCurrency));

        Open<SellItemPanel>()!.Cancel();
        Wait(1);
        Assert.Equal("Failed to sell", answer.Error!.Message);
        Assert.Equal(100, Shown(CurrencyType.PremiumCurrency));
        Assert.Null(Open<SellItemPanel>());

        SellItemPanel.Config Sale(string alien) =>
            new(SellItemPanel.InventoryFullType.ALIEN, stage.AddAlien(alien, 1).ItemInformation.InstanceID, new(CurrencyType.PremiumCurrency, 30));
    }

    [Fact]
    public void The_music_returns_when_the_reward_panels_are_destroyed_during_a_video_offer()
    {
        var music = stage.Services.Resolve<AudioPlayer>().MusicBackgroundVolLensManager;
        stage.Panels.RewardedVideoSequenceBattleDoubler(null, [new(CurrencyType.BasicCurrency, 10)]);
        Assert.True(music.AnyLensesExist());

        stage.Panels.Object.Destroy();
        screen.Step(2);
        Assert.False(music.AnyLensesExist());
    }
}
