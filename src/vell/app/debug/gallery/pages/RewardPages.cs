/*
 * Turns a list of named callbacks into buttons that show reward screens. The base class does all
 * the work: Build makes a button for each entry, and Opened finds the buttons by name and connects
 * them. A click creates empty rewards, lets the entry's callback fill them through the stage, and
 * passes them to the reward sequence. Derived pages supply only the list, their name and a delay.
 */
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>Buttons that each give the player a reward and show its reward screen.</summary>
abstract class RewardButtonsPage : GalleryPage
{
    /// <summary>
    /// Build, Opened and Interact each read this property anew, and the derived pages create a new
    /// array each time, so names and order must stay the same between reads. A name is both the
    /// button's text and the key for finding it, so it must be unique. At least one entry is
    /// needed, because Interact clicks the first.
    /// </summary>
    protected abstract (string Name, Action<RewardStage, CollectedRewards> AddReward)[] Rewards { get; }

    public override void Build(TemplateNode page)
    {
        // Buttons are 200 apart: the fifth, with i = 4, is at y = 420 + 4 * 200 = 1220. Amber
        // marks the first one, which Interact clicks.
        for (int i = 0; i < Rewards.Length; i++)
            page.Child(Rewards[i].Name).At(212, 420 + i * 200, 700, 150).Button(i == 0 ? KitColor.Amber : KitColor.Violet, Rewards[i].Name, size: 50);
    }

    public override void Opened(SceneObject page)
    {
        var stage = RewardStage.SetUpPage(page);
        foreach (var (name, addReward) in Rewards)
            page.Transform.Find(name)!.Object.Get<Button>()!.OnClick += () =>
            {
                // Created anew for each tap, since the callbacks add to its lists and a shared
                // object would show earlier rewards again.
                var rewards = stage.CreateEmptyRewards();
                addReward(stage, rewards);
                stage.Panels.RewardSequence(rewards, basePanel: null);
            };
    }

    public override void Interact(SceneObject page) => page.Transform.Find(Rewards[0].Name)!.Object.Get<Button>()!.Click();
}

/// <summary>Reward screens for aliens, heroes and crystals, and for an alien that is sold for gems.</summary>
sealed class RewardPage : RewardButtonsPage
{
    public override string Name => "Reward";
    public override float SecondsAfterInteraction => 2.7f;

    /// <summary>
    /// The kind of reward is chosen by the list that a callback adds to. The sold alien goes into a
    /// list of its own and is kept out of the inventory, because the player gets gems for it.
    /// </summary>
    protected override (string Name, Action<RewardStage, CollectedRewards> AddReward)[] Rewards =>
    [
        ("An alien", static (stage, rewards) => rewards.collectedTorkRewardItem.Add(stage.AddAlien("emberlynx", tier: 5))),
        ("Two aliens", static (stage, rewards) => rewards.collectedTorkRewardItem.AddRange([stage.AddAlien("lumbell", tier: 1), stage.AddAlien("quillix", tier: 2)])),
        ("A hero", static (stage, rewards) => rewards.collectedCharacterRewardItem.Add(stage.AddHero("nima", tier: 3))),
        ("A crystal", static (stage, rewards) => rewards.collectedLootRewardItem.Add(stage.AddCrystal("crystal_rare"))),
        ("An alien sold for gems", static (stage, rewards) => rewards.soldTorkRewardItem.Add(stage.AddAlien("bolgrum", tier: 1, addsToInventory: false))),
    ];
}

/// <summary>Reward screens for currencies, which are counted up to their totals.</summary>
sealed class CoinRewardPage : RewardButtonsPage
{
    public override string Name => "Reward coins";
    public override float SecondsAfterInteraction => .85f;

    /// <summary>
    /// The first entry puts two currencies into one set of rewards, so a single sequence has to
    /// show both.
    /// </summary>
    protected override (string Name, Action<RewardStage, CollectedRewards> AddReward)[] Rewards =>
    [
        ("Coins and gems", static (stage, rewards) => rewards.collectedCurrencyReward.AddRange(
            [stage.Earn(CurrencyType.BasicCurrency, 162), stage.Earn(CurrencyType.PremiumCurrency, 5)])),
        ("Many coins", static (stage, rewards) => rewards.collectedCurrencyReward.Add(stage.Earn(CurrencyType.BasicCurrency, 12500))),
    ];
}
