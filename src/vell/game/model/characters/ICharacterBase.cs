namespace Vell.Game.Model;

/// <summary>What a hero is before anybody owns it.</summary>
public interface ICharacterBase : ILocalizedUIItemResource, IUIItemResource
{
    string BaseID { get; }
    WeakAssetReference ComplexWeakAsset { get; }
    WeakAssetReference HighResSecondaryAsset { get; }
    WeakAssetReference DialogueWeakAsset { get; }
    WeakAssetReference BoostWeakAsset { get; }
    WeakAssetReference QuickplayButtonAsset { get; }
    float HighResSpriteZoom { get; }
    Vector2 HighResSpriteOffset { get; }
    float HighResSecondarySpriteZoom { get; }
    Vector2 HighResSecondarySpriteOffset { get; }
    float DialogueSpriteZoom { get; }
    Vector2 DialogueSpriteOffset { get; }
    float BoostSpriteZoom { get; }
    Vector2 BoostSpriteOffset { get; }
    float QuickplayButtonSpriteZoom { get; }
    Vector2 QuickplayButtonSpriteOffset { get; }
    IWeakAssetReference CharacterBackgroundMusicWeakReference { get; }
    int BaseSmartBonus { get; }
    int BaseSpeedBonus { get; }
    int BaseStrengthBonus { get; }
    int BaseHealthBonus { get; }

    /// <summary>The hero's abilities in the order of the boost slots, in a list of the caller's own.</summary>
    List<ICharacterAbilityBase> LaunchOptionEquipments { get; }
    IReadOnlyList<string> QuickplayBeginDialogueKeys { get; }
    IReadOnlyList<string> QuickplayWinDialogueKeys { get; }
    IReadOnlyList<string> QuickplayLoseDialogueKeys { get; }
}
