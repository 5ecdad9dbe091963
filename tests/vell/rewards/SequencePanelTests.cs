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

    /// <summary>Seconds until it is settled, up to 30, for somebody who taps only when asked to.</summary>
    double TimeUntil(IPromise promise, Action? eachFrame = null)
    {
        int frames = 0;
        for (; promise.IsPending() && frames < 1800; frames++)
        {
            screen.Step();
            eachFrame?.Invoke();
            if (Open<RewardPanel>() is { goOn.IsActive: true }) screen.Tap(500, 1200);
        }
        Assert.True(promise.IsResolved());
        return frames / 60d;
    }

    [Fact]
    public void Everything_new_waits_to_be_seen_and_counts_when_it_has_landed()
    {
        var rewards = stage.CreateEmptyRewards();
        rewards.soldTorkRewardItem.Add(stage.Alien("clackra", 1, addsToInventory: false));
        rewards.collectedTorkRewardItem.AddRange([stage.Alien("bolgrum", 2), stage.Alien("lumbell", 1)]);
        rewards.collectedCharacterRewardItem.Add(stage.Hero("nima", 1));
        rewards.collectedLootRewardItem.Add(stage.Crystal("crystal_common"));
        List<string> seen = [];
        List<int> counts = [];

        TimeUntil(stage.Panels.RewardSequence(rewards, null), () =>
        {
            if (Open<RewardPanel>() is not { ReferenceElement: { } element }) return;
            if (seen.LastOrDefault() != element.InstanceID) seen.Add(element.InstanceID);
            if (counts.LastOrDefault(-1) != NewAliens) counts.Add(NewAliens);
        });
        Assert.Equal(["lootbox-gallery4", "character-gallery3", "alien-gallery1", "alien-gallery2", "alien-gallery0"], seen);
        Assert.Equal([0, 1, 2], counts);
    }

    [Fact]
    public void Only_the_first_of_a_kind_is_announced_as_new()
    {
        var rewards = stage.CreateEmptyRewards();
        rewards.collectedCharacterRewardItem.AddRange([stage.Hero("nima", 1), stage.Hero("nima", 2)]);
        rewards.collectedTorkRewardItem.AddRange([stage.Alien("bolgrum", 1), stage.Alien("bolgrum", 2)]);
        var announced = new OrderedDictionary<string, bool>();
        TimeUntil(stage.Panels.RewardSequence(rewards, null), () =>
        {
            if (Open<RewardPanel>() is { ReferenceElement: { } element } panel) announced[element.InstanceID] = panel.Headings.Any(static heading => heading.IsActive);
        });
        Assert.Equal([true, false, true, false], announced.Values);
    }

    [Fact]
    public void A_total_grows_without_a_jump_by_what_leaves_the_counter()
    {
        var hud = stage.Services.Resolve<GameHud>();
        var frozen = hud.RequestCurrencyFreezeLens(CurrencyType.BasicCurrency);
        var rewards = stage.CreateEmptyRewards();
        rewards.collectedCurrencyReward.AddRange([stage.Earn(CurrencyType.BasicCurrency, 1000), stage.Earn(CurrencyType.PremiumCurrency, 5)]);
        screen.Step(5);
        Assert.Equal(0, Shown(CurrencyType.BasicCurrency));

        var ended = stage.Panels.RewardSequence(rewards, null);
        frozen.Finish();
        int last = 0;
        TimeUntil(ended, () =>
        {
            int shown = Shown(CurrencyType.BasicCurrency);
            Assert.InRange(shown, last, last + 60);
            last = shown;
        });
        Assert.Equal((1000, 105), (last, Shown(CurrencyType.PremiumCurrency)));
    }

    [Fact]
    public void A_tap_speeds_everything_up_until_the_next_reward()
    {
        double inPeace = TimeUntil(Reveal());
        var hurried = Reveal();
        Wait(.5);
        screen.Tap(500, 1200);
        Assert.InRange(TimeUntil(hurried) + .5, 0, inPeace / 2);
        Assert.Equal(inPeace, TimeUntil(Reveal()), .2);

        IPromise Reveal()
        {
            var rewards = stage.CreateEmptyRewards();
            rewards.collectedTorkRewardItem.Add(stage.Alien("bolgrum", 5));
            return stage.Panels.RewardSequence(rewards, null);
        }
    }

    [Fact]
    public void Somebody_whose_art_is_missing_is_welcomed_all_the_same()
    {
        screen.Test.ExpectsErrors = true;
        var hero = stage.Hero("nima", 2);
        ((CharacterBaseScriptable)hero.Representation.CharacterBase)._highResUIAsset = new() { SpriteWeakAsset = new("Resources/nowhere") };
        var rewards = stage.CreateEmptyRewards();
        rewards.collectedCharacterRewardItem.Add(hero);
        TimeUntil(stage.Panels.RewardSequence(rewards, null));
        Wait(1);
        Assert.Null(Open<RewardPanel>());
    }

    [Fact]
    public void The_game_goes_on_when_a_reward_can_not_be_shown_but_not_in_a_scene_that_ends()
    {
        screen.Test.ExpectsErrors = true;
        var rewards = stage.CreateEmptyRewards();
        rewards.soldTorkRewardItem.Add(null!);
        rewards.collectedTorkRewardItem.Add(stage.Alien("bolgrum", 1));
        TimeUntil(stage.Panels.RewardSequence(rewards, null));
        Wait(1);
        Assert.Null(Open<RewardPanel>());

        // Whoever shows them may end before the service does.
        var ended = new Deferred();
        screen.Canvas.Add<Bump>().StartRoutine(stage.Panels.DoRewardSequence(rewards, ended, skipWhiteFadeIn: true, visualizeCurrency: true, null));
        Wait(1);
        screen.World.Scenes.Unload(screen.Test.Scene);
        Assert.True(ended.IsPending());
    }

    [Fact]
    public void Amounts_that_nobody_held_back_are_counted_out_all_the_same()
    {
        var panel = stage.Services.Resolve<CoinRewardPanel.Factory>().Create([new(CurrencyType.BasicCurrency, 7)], []);
        panel.SetActive(true, skipIn: true);
        Assert.False(panel.IsComplete);
        Wait(3);
        Assert.True(panel.IsComplete);
    }

    [Fact]
    public void Sales_are_asked_one_by_one_while_the_purse_shows_what_they_would_bring()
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
            new(SellItemPanel.InventoryFullType.ALIEN, stage.Alien(alien, 1).ItemInformation.InstanceID, new(CurrencyType.PremiumCurrency, 30));
    }

    [Fact]
    public void The_music_comes_back_when_the_scene_ends_during_an_offer()
    {
        var music = stage.Services.Resolve<AudioPlayer>().MusicBackgroundVolLensManager;
        stage.Panels.RewardedVideoSequenceBattleDoubler(null, [new(CurrencyType.BasicCurrency, 10)]);
        Assert.True(music.AnyLensesExist());

        stage.Panels.Object.Destroy();
        screen.Step(2);
        Assert.False(music.AnyLensesExist());
    }
}
