namespace Vell.Game.Model;

/// <summary>The definition of a hero, which all owned heroes of this kind share.</summary>
public interface ICharacterBase : ILocalizedUIItemResource, IUIItemResource
{
    string BaseID { get; }

    /// <summary>The animated figure of the hero.</summary>
    WeakAssetReference ComplexWeakAsset { get; }

    /// <summary>The figure for the page with the hero's details. If it has no path, that page uses <see cref="ComplexWeakAsset"/>.</summary>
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

    // The points behind the hero's stats, which raise the stats of its aliens.
    int BaseSmartBonus { get; }
    int BaseSpeedBonus { get; }
    int BaseStrengthBonus { get; }
    int BaseHealthBonus { get; }

    /// <summary>The hero's boosts in the order of the boost slots. Each call returns a new list.</summary>
    List<ICharacterAbilityBase> LaunchOptionEquipments { get; }
    IReadOnlyList<string> QuickplayBeginDialogueKeys { get; }
    IReadOnlyList<string> QuickplayWinDialogueKeys { get; }
    IReadOnlyList<string> QuickplayLoseDialogueKeys { get; }
}
