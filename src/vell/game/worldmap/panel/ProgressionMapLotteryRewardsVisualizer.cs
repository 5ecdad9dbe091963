using System.Collections;
using System.Globalization;

namespace Vell.Game.WorldMap;

/// <summary>What can be won at a node. When there is more than room for, it takes turns.</summary>
public sealed class ProgressionMapLotteryRewardsVisualizer : VantrelInitializableBehaviour
{
    [Authored] internal float waitBetweenChanges = 1.6f;
    [Authored] internal ProgressionMapLotteryAvatar[] avatars = [];
    [Authored] internal WeakAssetReference premiumCurrencySprite = new(), basicCurrencySprite = new();
    [Inject] readonly RewardManager rewardManager = null!;

    readonly List<RewardChanceUIComp> allRewards = [];
    Routine? rotation;

    public void Configure(ILotteryRewards? lotteryRewards, IFixedRewards? fixedRewards)
    {
        Clear();
        if (fixedRewards != null) allRewards.AddRange(rewardManager.GetPossibleFixedRewards(fixedRewards));
        if (lotteryRewards != null) allRewards.AddRange(rewardManager.GetPossibleLotteryChancesAndRewards(lotteryRewards));
        AddCurrency(CurrencyType.PremiumCurrency, premiumCurrencySprite);
        AddCurrency(CurrencyType.BasicCurrency, basicCurrencySprite);
        if (allRewards.Count > avatars.Length) rotation = StartRoutine(Rotate());
        else Show(0);

        void AddCurrency(CurrencyType type, IWeakAssetReference picture)
        {
            int sum = fixedRewards?.CurrencyRewards.Where(reward => reward.Type == type).Sum(static reward => reward.Amount) ?? 0;
            if (sum != 0) allRewards.Add(new(picture, "+" + sum.ToString(CultureInfo.InvariantCulture)));
        }
    }

    public void Clear()
    {
        StopRoutine(rotation);
        rotation = null;
        allRewards.Clear();
        foreach (var avatar in avatars) avatar.Clean();
    }

    IEnumerator Rotate()
    {
        for (int first = 0; ; first = first + avatars.Length < allRewards.Count ? first + avatars.Length : 0)
        {
            Show(first);
            yield return new WaitSeconds(waitBetweenChanges);
        }
    }

    void Show(int first)
    {
        for (int i = 0; i < avatars.Length; i++)
            if (first + i < allRewards.Count) avatars[i].Configure(allRewards[first + i].asset, allRewards[first + i].descriptor);
            else avatars[i].Clean();
    }
}
