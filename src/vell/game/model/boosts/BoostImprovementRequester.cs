using Kestra.Vantrel.Util.Promise;
using Vell.Game.Profile;
using Vell.Game.Shop;

namespace Vell.Game.Model;

public enum BoostImprovementType
{
    Unlock,
    LevelUp,
}

public readonly record struct ImprovementInfo(BoostImprovementType ImprovementType, VirtualCurrencyAmount Cost);

public sealed class BoostImprovementResult(bool didSucceed)
{
    public bool DidSucceed => didSucceed;
}

/// <summary>Improves the boosts of heroes. An improvement may fail, and costs the same then.</summary>
public sealed class BoostImprovementRequester(
    IProfileRequestSender profileInterface, IReadableInventory inventory, GameConstantsScriptable gameConstants,
    VirtualCurrencyDescriptionService currencies, GameProfileRequestFactory requestFactory)
{
    const int PriceStep = 5;

    readonly HashSet<(string, int)> slotsInFlight = [];

    /// <summary>Null when the slot cannot be improved: the hero has too few stars, or it is at its highest level.</summary>
    public ImprovementInfo? GetCostToImprove(string characterInstanceId, int boostIndex)
    {
        var progress = inventory.GetCharacter(characterInstanceId)!.Progress;
        int level = progress.BoostSlots[boostIndex].Current;
        if (progress.StarTier.Current < gameConstants.EconomyScriptable.GetBoostUnlockTier(boostIndex)
            || level >= gameConstants.MaxBoostImprovementLevel) return null;

        var curves = gameConstants.EconomyScriptable.GetBoostImprovementCurve(boostIndex);
        if (level == 0) return new(BoostImprovementType.Unlock, AmountOf(CurrencyType.PremiumCurrency, curves.UnlockCost));
        float cost = curves.ImprovementCostCurve.Evaluate(GetProgress(level)) * curves.MaxImprovementCost;
        return new(BoostImprovementType.LevelUp, AmountOf(CurrencyType.BasicCurrency, (int)MathF.Floor(cost / PriceStep) * PriceStep));
    }

    /// <summary>Rejected at once when it cannot be paid, and while the last attempt on this slot waits for its answer.</summary>
    public IPromise<BoostImprovementResult> RequestBoostImprovement(string characterInstanceId, int boostIndex)
    {
        var slot = (characterInstanceId, boostIndex);
        if (slotsInFlight.Contains(slot) || GetCostToImprove(characterInstanceId, boostIndex) is not { Cost: var cost }
            || cost.Amount > inventory.GetCurrency(cost.CurrencyType.ToCurrencyType()))
        {
            var refused = new Deferred<BoostImprovementResult>();
            refused.Reject(new());
            return refused;
        }

        int level = inventory.GetCharacter(characterInstanceId)!.Progress.BoostSlots[boostIndex].Current;
        var curves = gameConstants.EconomyScriptable.GetBoostImprovementCurve(boostIndex);
        bool didSucceed = World.Current.Random.Value <= curves.ImprovementChanceCurve.Evaluate(GetProgress(level));

        var request = requestFactory.Create(ProfileModificationReason.CharacterImproveBoostInMenu);
        if (didSucceed) request.AddItem(new ProfileRequestItemLevelUpCharacterBoost(characterInstanceId, boostIndex, deltaLevel: 1));
        request.AddCurrencyDelta(cost.CurrencyType.ToCurrencyType(), -(int)cost.Amount);

        slotsInFlight.Add(slot);
        return profileInterface.SendCustomRequest(request)
            .Always(() => slotsInFlight.Remove(slot))
            .ThenResolveWith(_ => new BoostImprovementResult(didSucceed));
    }

    VirtualCurrencyAmount AmountOf(CurrencyType type, int amount) => new(currencies.GetCurrencyFromId(type.ToString())!, amount);

    /// <summary>From 0 at the first level to 1 at the highest.</summary>
    float GetProgress(int level) => Math.Clamp((level - 1) / (float)(gameConstants.MaxBoostImprovementLevel - 1), 0, 1);
}
