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
    readonly HashSet<(string, int)> slotsInFlight = [];

    /// <summary>Null when the slot cannot be improved: the hero has too few stars, or it is at its highest level.</summary>
    public ImprovementInfo? GetCostToImprove(string characterInstanceId, int boostIndex)
    {
        var progress = inventory.GetCharacter(characterInstanceId)!.Progress;
        int level = progress.BoostSlots[boostIndex].Current;
        if (progress.StarTier.Current < gameConstants.EconomyScriptable.GetBoostUnlockTier(boostIndex)
            || level >= gameConstants.MaxBoostImprovementLevel) return null;

        var cost = gameConstants.GetBoostImprovementCost(boostIndex, level);
        return new(
            level == 0 ? BoostImprovementType.Unlock : BoostImprovementType.LevelUp,
            new(currencies.GetCurrencyFromId(cost.Type.ToString())!, cost.Amount));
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
        bool didSucceed = World.Current.Random.Value <= curves.ImprovementChanceCurve.Evaluate(gameConstants.GetBoostProgress(level));

        var request = requestFactory.Create(ProfileModificationReason.CharacterImproveBoostInMenu);
        if (didSucceed) request.AddItem(new ProfileRequestItemLevelUpCharacterBoost(characterInstanceId, boostIndex, deltaLevel: 1));
        request.AddCurrencyDelta(cost.CurrencyType.ToCurrencyType(), -(int)cost.Amount);

        var answer = profileInterface.SendCustomRequest(request);
        slotsInFlight.Add(slot);
        return answer.Always(() => slotsInFlight.Remove(slot))
            .ThenResolveWith(_ => new BoostImprovementResult(didSucceed));
    }
}
