using Vell.Framework.Localization;

namespace Vell.Game.Collection;

/// <summary>Shows something that nobody owns yet, as it would be with these stars and this level.</summary>
public sealed class RewardPreviewCard : Component, ITierProvider, ILevelProvider, IAlienTypeProvider
{
    [Authored] public UIRect avatarHolder = null!;
    [Authored] public UIRect infoHolder = null!;


    /// <summary>Heroes have it in the place of a level.</summary>
    [Authored] public Label nameText = null!;

    /// <summary>Set where there is room for the large art of crystals: the canvas on which the card stands.</summary>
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

    /// <param name="timer">How long a crystal still needs; null: it is not told.</param>
    public void Configure(IUIItemResource item, int level, int tier, ITimerProvider? timer = null)
    {
        Clean();
        CurrentType = item.TryResolve<AlienTypeScriptable>(out var type, optional: true) ? type : null;
        (CurrentLevel, CurrentTier) = (level, tier);
        OnLevelUpdate?.Invoke(level);
        OnTierUpdate?.Invoke(tier);
        OnTypeUpdate?.Invoke(CurrentType);
        nameText.Text = item is ICharacterBase hero ? localizationHelper.GetName(hero) : "";
        activeAvatar = depthHandler.IsAlive() && item is ILootBase crystal
            ? assetService.CreateLootAvatar(crystal, avatarHolder, depthHandler) : assetService.CreateAvatar(item, avatarHolder);
        selectionButtonInfo = assetService.CreateSelectionButtonInfo(item, this, this, this, timer, infoHolder);
    }

    public void Clean()
    {
        activeAvatar?.ReturnToPool();
        selectionButtonInfo?.ReturnToPool();
        (activeAvatar, selectionButtonInfo) = (null, null);
    }
}
