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

/// <summary>Improves the boosts of heroes. An attempt costs the same whether it succeeds or fails.</summary>
public sealed class BoostImprovementRequester(
    IProfileRequestSender profileInterface, IReadableInventory inventory, GameConstantsScriptable gameConstants,
    VirtualCurrencyDescriptionService currencies, GameProfileRequestFactory requestFactory)
{
    readonly HashSet<(string, int)> slotsInFlight = [];

    /// <summary>Null if the slot can't be improved, because the hero has too few stars or the boost has reached its highest level.</summary>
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

    /// <summary>Rejected at once if the slot can't be improved, if the player can't pay, or while the last attempt on this slot still waits for the server's response.</summary>
    public IPromise<BoostImprovementResult> RequestBoostImprovement(string characterInstanceId, int boostIndex)
    {
        var slot = (characterInstanceId, boostIndex);
        if (slotsInFlight.Contains(slot) || GetCostToImprove(characterInstanceId, boostIndex) is not { Cost: var cost }
            || cost.Amount > inventory.GetCurrency(cost.CurrencyType.ToCurrencyType()))
        {
            var rejection = new Deferred<BoostImprovementResult>();
            rejection.Reject(error: new());
            return rejection;
        }

        int level = inventory.GetCharacter(characterInstanceId)!.Progress.BoostSlots[boostIndex].Current;
        var curve = gameConstants.EconomyScriptable.GetBoostImprovementCurve(boostIndex);
        bool didSucceed = World.Current.Random.Value <= curve.ImprovementChanceCurve.Evaluate(gameConstants.GetBoostProgress(level));

        var request = requestFactory.Create(ProfileModificationReason.CharacterImproveBoostInMenu);
        if (didSucceed) request.AddItem(new ProfileRequestItemLevelUpCharacterBoost(characterInstanceId, boostIndex, deltaLevel: 1));
        request.AddCurrencyDelta(cost.CurrencyType.ToCurrencyType(), -(int)cost.Amount);

        var response = profileInterface.SendCustomRequest(request);
        slotsInFlight.Add(slot);
        return response.Always(() => slotsInFlight.Remove(slot))
            .ThenResolveWith(_ => new BoostImprovementResult(didSucceed));
    }
}
