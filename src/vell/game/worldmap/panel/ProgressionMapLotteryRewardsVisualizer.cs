/*
 * Collects the prizes of a node in one list and shows them in pages, each as long as the array of
 * avatars. Configure rebuilds the list and shows the first page, and Frame turns the page while
 * the list is longer than the array. The index firstShown marks the prize in the first avatar.
 */
using System.Globalization;

namespace Vell.Game.WorldMap;

/// <summary>Shows the possible prizes of a node. If there isn't enough room for all, they take turns.</summary>
public sealed class ProgressionMapLotteryRewardsVisualizer : VantrelInitializableBehaviour
{
    [Authored] internal float waitBetweenChanges = 1.6f;
    [Authored] internal ProgressionMapLotteryAvatar[] avatars = [];
    [Authored] internal WeakAssetReference premiumCurrencySprite = new(), basicCurrencySprite = new();
    [Inject] readonly RewardManager rewardManager = null!;

    readonly List<RewardChanceUIComp> allRewards = [];
    int firstShown;
    float secondsShown;

    public void Configure(ILotteryRewards? lotteryRewards, IFixedRewards? fixedRewards)
    {
        Clear();
        if (fixedRewards != null) allRewards.AddRange(rewardManager.GetPossibleFixedRewards(fixedRewards));
        if (lotteryRewards != null) allRewards.AddRange(rewardManager.GetPossibleLotteryChancesAndRewards(lotteryRewards));
        AddCurrency(CurrencyType.PremiumCurrency, premiumCurrencySprite);
        AddCurrency(CurrencyType.BasicCurrency, basicCurrencySprite);
        Show();

        void AddCurrency(CurrencyType type, IWeakAssetReference picture)
        {
            // Amounts of one type are merged: 50 and 25 become one entry "+75". Without fixed
            // rewards the sum is 0, which adds no entry.
            int sum = fixedRewards?.CurrencyRewards.Where(reward => reward.Type == type).Sum(static reward => reward.Amount) ?? 0;
            if (sum != 0) allRewards.Add(new(picture, "+" + sum.ToString(CultureInfo.InvariantCulture)));
        }
    }

    public void Clear()
    {
        (firstShown, secondsShown) = (0, 0);
        allRewards.Clear();
        foreach (var avatar in avatars) avatar.Clean();
    }

    protected override void Frame()
    {
        secondsShown += World.Time.Delta;
        if (secondsShown < waitBetweenChanges || allRewards.Count <= avatars.Length) return;
        (firstShown, secondsShown) = (firstShown + avatars.Length < allRewards.Count ? firstShown + avatars.Length : 0, 0);
        Show();
    }

    void Show()
    {
        // Avatars beyond the end of the list are cleaned, or the last page would keep prizes of
        // the page before.
        for (int i = 0; i < avatars.Length; i++)
            if (firstShown + i < allRewards.Count) avatars[i].Configure(allRewards[firstShown + i].asset, allRewards[firstShown + i].descriptor);
            else avatars[i].Clean();
    }
}
