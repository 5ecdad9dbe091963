using System.Globalization;
using Vell.Framework.Data;
using Vell.Game.Online;
using Vell.Game.Profile;
using Vell.Game.Services;

namespace Vell.Game.Menu;

/// <summary>Lets testers give themselves currencies and aliens, or start again. Builds for players have no way to open it.</summary>
public sealed class DebugDepthPanel : DepthPanel
{
    internal const string Template = "Prefabs/UI/DebugDepthPanel";
    const int HighestTier = StarRow.MaxStars;

    /// <summary>The text of the button for the strongest aliens, which names the highest level.</summary>
    [Authored] public Label highestLevelText = null!;

    [Inject] readonly GameProfileRequestFactory requestFactory = null!;
    [Inject] readonly ProfileInterface profileInterface = null!;
    [Inject] readonly GameConstantsScriptable gameConstants = null!;
    [Inject] readonly VellScriptableDatabase database = null!;
    [Inject] readonly InventoryAlienCreator alienCreator = null!;

    [Inject] readonly VellSaveManager saveManager = null!;
    [Inject] readonly OnlineGameModal.Factory confirmationFactory = null!;
    [Inject] readonly SignalBus signalBus = null!;

    int HighestLevel => gameConstants.GetMaxAlienLevel(HighestTier);

    public void GrantBasicCurrency(int amount) => GrantCurrency(CurrencyType.BasicCurrency, amount);
    public void GrantPremiumCurrency(int amount) => GrantCurrency(CurrencyType.PremiumCurrency, amount);
    public void GrantWeakestAliens() => GrantAliens(tier: 1, level: 1);
    public void GrantStrongestAliens() => GrantAliens(HighestTier, HighestLevel);

    /// <summary>After a confirmation, restarts the game as a new player. The previous account is lost unless it has a password.</summary>
    public void AskToResetSave() => confirmationFactory.Create(new()
    {
        title = "Reset save?",
        message = "The game starts again with a new player.",
        secondaryMessage = "The current one is lost unless it has a password.",
        confirm = "Reset",
        cancel = "Keep",
        canCancel = true,
        actionConfirm = ResetSave,
    });

    protected override void Initialized()
    {
        base.Initialized();
        highestLevelText.Text = $"Grant all tier {HighestTier} level {HighestLevel} aliens";
    }

    void ResetSave()
    {
        saveManager.ClearSave();
        profileInterface.DebugClearInventory();
        signalBus.Fire<RequestRestartGameSignal>();
    }

    void GrantCurrency(CurrencyType type, int amount)
    {
        var request = requestFactory.Create(ProfileModificationReason.Debug);
        request.AddCurrencyDelta(type, amount);
        profileInterface.SendCustomRequest(request);
    }

    /// <summary>Grants one alien of each species and archetype. Ignores species whose asset isn't named like "AlienBolgrum".</summary>
    void GrantAliens(int tier, int level)
    {
        var request = requestFactory.Create(ProfileModificationReason.Debug);
        foreach (var alien in database.AllAlienBaseList.Values.Where(static alien => alien.AssetName.StartsWith("Alien", StringComparison.Ordinal)))
        {
            for (int archetype = 0; archetype < alien.ArchetypeCount; archetype++)
            {
                string id = alienCreator.GenerateUniqueAlienInstanceID();
                request.AddItem(new ProfileRequestItemAddAlien(alien.BaseID, archetype.ToString(CultureInfo.InvariantCulture), id, tier, level));
            }
        }
        profileInterface.SendCustomRequest(request);
    }

    public sealed class Factory(DepthPanelServices services) : Factory<DebugDepthPanel>(services, Template)
    {
        public DebugDepthPanel Create(Action onClose) => Open(onClose);
    }
}
