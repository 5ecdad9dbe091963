using Vell.Framework.Localization;

namespace Vell.Game.Collection;

/// <summary>A card that previews an item with the given stars and level, before the player owns it.</summary>
public sealed class RewardPreviewCard : Component, ITierProvider, ILevelProvider, IAlienTypeProvider
{
    [Authored] public UIRect avatarHolder = null!;
    [Authored] public UIRect infoHolder = null!;

    /// <summary>The name of a hero, in the place where other cards show a level. Empty for other items, but a screen can write something there.</summary>
    [Authored] public Label captionText = null!;

    /// <summary>The canvas on which the card stands. Set only where there is room for the large art of crystals.</summary>
    [Authored] public CameraDepthSorterCanvas? depthHandler;

    [Inject] readonly SelectableElementAssetService assetService = null!;
    [Inject] readonly LocalizationHelper localizationHelper = null!;

    IFillableSlotAvatar? activeAvatar;
    ISelectionButtonInfo? selectionButtonInfo;

    public event Action<int>? OnTierUpdate;
    public event Action<int>? OnLevelUpdate;
    public event Action<AlienTypeScriptable?>? OnTypeUpdate;

    public int CurrentTier { get; private set; }
    public int CurrentLevel { get; private set; }
    public AlienTypeScriptable? CurrentType { get; private set; }

    /// <param name="timer">Provides the remaining time of a crystal; null to show none.</param>
    /// <param name="picture">Replaces the item's usual picture; null to show that.</param>
    public void Configure(IUIItemResource item, int level, int tier, ITimerProvider? timer = null, WeakAssetReference? picture = null)
    {
        Clean();
        CurrentType = item.TryResolve<AlienTypeScriptable>(out var type, optional: true) ? type : null;
        (CurrentLevel, CurrentTier) = (level, tier);
        OnLevelUpdate?.Invoke(level);
        OnTierUpdate?.Invoke(tier);
        OnTypeUpdate?.Invoke(CurrentType);
        captionText.Text = item is ICharacterBase hero ? localizationHelper.GetName(hero) : "";
        activeAvatar = depthHandler.IsAlive() && item is ILootBase crystal
            ? assetService.CreateLootAvatar(crystal, avatarHolder, depthHandler) : assetService.CreateAvatar(item, avatarHolder, picture);
        selectionButtonInfo = assetService.CreateSelectionButtonInfo(item, tier: this, level: this, type: this, timer, infoHolder);
    }

    public void Clean()
    {
        activeAvatar?.ReturnToPool();
        selectionButtonInfo?.ReturnToPool();
        (activeAvatar, selectionButtonInfo) = (null, null);
    }
}
