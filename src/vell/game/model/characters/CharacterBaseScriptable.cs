/*
 * Holds the authored definition of a hero: its text keys, pictures, stat bonuses, boosts and
 * dialogue keys. Pictures are authored as CharacterAssetHighRes objects, each bundling a reference
 * with its zoom and offset, and the properties below flatten them into the separate values that
 * ICharacterBase asks for. It describes the kind of hero only; stars and boost levels come from
 * ICharacterProgress.
 */
namespace Vell.Game.Model;

public sealed class CharacterBaseScriptable : Asset, ICharacterBase
{
    [Authored] public string LocalizedNameID { get; init; } = "";
    [Authored] public string LocalizedDescriptionID { get; init; } = "";
    [Authored] public string LocalizedTitleID { get; init; } = "";
    /// <summary>
    /// The key of this hero in VellScriptableDatabase, where two heroes with the same id make
    /// loading fail.
    /// </summary>
    [Authored] public string BaseID { get; init; } = "";

    /// <summary>Tags by which rewards pick heroes.</summary>
    [Authored] public IReadOnlyList<CharacterRewardTag> RewardTag { get; init; } = [];
    [Authored] internal WeakAssetReference _spriteLowResWeakAsset = new();
    [Authored] internal CharacterAssetHighRes _highResUIAsset = new();
    [Authored] internal CharacterAssetHighRes _highResUIAssetSecondary = new();
    [Authored] internal CharacterAssetHighRes _quickplayButtonAsset = new();
    [Authored] internal CharacterAssetHighRes _highResDialogueAsset = new();
    [Authored] internal CharacterAssetHighRes _boostAsset = new();
    [Authored] internal WeakAssetReference _characterBackgroundMusic = new();
    [Authored] public int BaseSmartBonus { get; init; }
    [Authored] public int BaseSpeedBonus { get; init; }
    [Authored] public int BaseStrengthBonus { get; init; }
    [Authored] public int BaseHealthBonus { get; init; }
    /// <summary>
    /// The position in this list is the boost slot number. Progress stores levels by the same
    /// number, so reordering the list would hand a slot's level to a different boost.
    /// </summary>
    [Authored] internal IReadOnlyList<CharacterAbilityScriptable> _launchOptionEquipments = [];
    [Authored] internal NavigablePanelScriptable? _flowLocation;
    [Authored] public IReadOnlyList<string> QuickplayBeginDialogueKeys { get; init; } = [];
    [Authored] public IReadOnlyList<string> QuickplayWinDialogueKeys { get; init; } = [];
    [Authored] public IReadOnlyList<string> QuickplayLoseDialogueKeys { get; init; } = [];

    /// <summary>The menu tab that belongs to the hero.</summary>
    public NavigablePanelScriptable? LocationInFlow => _flowLocation;
    /// <summary>
    /// The simple picture is a bare reference without zoom or offset, unlike the high-resolution
    /// ones.
    /// </summary>
    public WeakAssetReference SimpleWeakAsset => _spriteLowResWeakAsset;
    public WeakAssetReference ComplexWeakAsset => _highResUIAsset.SpriteWeakAsset;
    public WeakAssetReference HighResSecondaryAsset => _highResUIAssetSecondary.SpriteWeakAsset;
    public WeakAssetReference DialogueWeakAsset => _highResDialogueAsset.SpriteWeakAsset;
    public WeakAssetReference BoostWeakAsset => _boostAsset.SpriteWeakAsset;
    public WeakAssetReference QuickplayButtonAsset => _quickplayButtonAsset.SpriteWeakAsset;
    /// <summary>
    /// Zoom and offset must come from the same object as the picture they are used with, so change
    /// each group of three together.
    /// </summary>
    public float HighResSpriteZoom => _highResUIAsset.SpriteZoom;
    public Vector2 HighResSpriteOffset => _highResUIAsset.SpriteOffset;
    public float HighResSecondarySpriteZoom => _highResUIAssetSecondary.SpriteZoom;
    public Vector2 HighResSecondarySpriteOffset => _highResUIAssetSecondary.SpriteOffset;
    public float DialogueSpriteZoom => _highResDialogueAsset.SpriteZoom;
    public Vector2 DialogueSpriteOffset => _highResDialogueAsset.SpriteOffset;
    public float BoostSpriteZoom => _boostAsset.SpriteZoom;
    public Vector2 BoostSpriteOffset => _boostAsset.SpriteOffset;
    public float QuickplayButtonSpriteZoom => _quickplayButtonAsset.SpriteZoom;
    public Vector2 QuickplayButtonSpriteOffset => _quickplayButtonAsset.SpriteOffset;
    public IWeakAssetReference CharacterBackgroundMusicWeakReference => _characterBackgroundMusic;
    /// <summary>
    /// Copies the list on each read, so changes to the result don't reach the asset. Keep the
    /// result in a variable when looping by index.
    /// </summary>
    public List<ICharacterAbilityBase> LaunchOptionEquipments => [.. _launchOptionEquipments];
}
