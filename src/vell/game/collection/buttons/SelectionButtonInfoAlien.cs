/*
 * Displays an alien's stars, level and type on a card and keeps them current through the events of
 * three providers. The factory claims an instance from the pool, Configure subscribes it and
 * pushes the current values once, and ReturnToPool detaches it before releasing it. SetDarken
 * stores a brightness that later tier updates multiply into their colours, and lenses shift the
 * displayed level without changing the provider's.
 */
using System.Globalization;
using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Collection;

/// <summary>Shows an alien's stars, level and type, and follows their changes.</summary>
public sealed class SelectionButtonInfoAlien : Component, ISelectionButtonInfo
{
    internal const string Template = "Prefabs/UI/SelectionButtonInfoAlien";

    /// <summary>Keeps the level legible on a darkened card.</summary>
    const float MinTextBrightness = .65f;

    [Authored] public Graphic levelTextBox = null!;
    [Authored] public Label levelText = null!;

    /// <summary>The word for "level" in front of the number.</summary>
    [Authored] public Label levelWord = null!;
    [Authored] public Graphic overlay = null!;
    [Authored] public Image StarImage = null!;

    /// <summary>One for each star tier, from tier 1 up.</summary>
    [Authored] public List<Sprite> StarSprites = [];
    [Authored] public Graphic typeImageBox = null!;
    [Authored] public Image typeImage = null!;

    [Inject] readonly GameConstantsScriptable gameConstants = null!;
    [Inject] readonly IAssetRetrievalService assetRetrievalService = null!;
    [Inject] readonly PoolingService pool = null!;

    /// <summary>
    /// The sum of these offsets is added to the provider's level. ReturnToPool finishes those still
    /// open, so none carries over to the next alien.
    /// </summary>
    readonly LensManager<IntLens> overrideLevelLenses = new();
    ITierProvider? tierProvider;
    ILevelProvider? levelProvider;
    IAlienTypeProvider? typeProvider;
    /// <summary>
    /// Remembered because UpdateTier recomputes the glow colours, and a tier change on a darkened
    /// card would otherwise brighten them.
    /// </summary>
    Color cachedDarken = Color.White;

    /// <summary>Whether the type is visible. Turned off where the type is shown elsewhere; <see cref="Configure"/> turns it on again.</summary>
    public bool ShowsType
    {
        set
        {
            typeImage.Object.SetActive(value);
            typeImageBox.Object.SetActive(value);
        }
    }

    /// <summary>
    /// Needs an instance without subscriptions: a second call without ReturnToPool in between would
    /// replace the fields and leave the earlier providers' events attached.
    /// </summary>
    public void Configure(ITierProvider tierProvider, ILevelProvider levelProvider, IAlienTypeProvider typeProvider)
    {
        (this.tierProvider, this.levelProvider, this.typeProvider) = (tierProvider, levelProvider, typeProvider);
        tierProvider.OnTierUpdate += UpdateTier;
        levelProvider.OnLevelUpdate += UpdateLevel;
        typeProvider.OnTypeUpdate += UpdateType;
        UpdateTier(tierProvider.CurrentTier);
        UpdateLevel(levelProvider.CurrentLevel);
        UpdateType(typeProvider.CurrentType);
        // A pooled instance may still be dark from its last use.
        SetDarken(brightness: 1);
        ShowsType = true;
    }

    public void UpdateTier(int tier)
    {
        // SetDarken passes 0 when there is no provider. The sprite and glow colours then stay as
        // they are.
        if (tier <= 0) return;
        StarImage.Sprite = StarSprites.ForTier(tier);
        overlay.Color = levelTextBox.Color = typeImageBox.Color = gameConstants.ColourTable.GetTierColour(tier) * cachedDarken;
    }

    /// <summary>
    /// Level 7 with lenses of -1 and -2 is shown as 4.
    /// </summary>
    public void UpdateLevel(int level) =>
        levelText.Text = (level + overrideLevelLenses.SumLensValues(static lens => lens.Value)).ToString(CultureInfo.InvariantCulture);

    public void UpdateType(AlienTypeScriptable? type)
    {
        if (type != null) typeImage.Sprite = assetRetrievalService.LoadAssetFromWeakReference<Sprite>(type.AlienTypeImage);
    }

    public void SetDarken(float brightness)
    {
        cachedDarken = new(brightness, brightness, brightness);
        StarImage.Color = typeImage.Color = cachedDarken;
        // A brightness of .4 dims stars and type to .4 but the text only to .65.
        float textBrightness = MathF.Max(brightness, MinTextBrightness);
        levelText.Color = levelWord.Color = new(textBrightness, textBrightness, textBrightness);
        // Must follow the assignment of cachedDarken, which UpdateTier reads to tint the glows.
        UpdateTier(tierProvider?.CurrentTier ?? 0);
    }

    /// <summary>Adds to the displayed level until the lens is finished. A negative number hides level-ups that are about to be shown.</summary>
    public IntLens RequestPreventLevelUpdate(int levelOffset)
    {
        var lens = overrideLevelLenses.CreateLens();
        lens.LoadLens(levelOffset);
        RefreshLevel();
        // Redraws once the lens ends; otherwise the shifted number would stay until the next level
        // update.
        lens.Always(RefreshLevel);
        return lens;
    }

    /// <summary>
    /// The providers are cleared before the lenses are finished, so the refresh that each finished
    /// lens triggers finds no level provider and does nothing. The loop takes the last lens until
    /// the list is empty.
    /// </summary>
    public void ReturnToPool()
    {
        if (tierProvider != null) tierProvider.OnTierUpdate -= UpdateTier;
        if (levelProvider != null) levelProvider.OnLevelUpdate -= UpdateLevel;
        if (typeProvider != null) typeProvider.OnTypeUpdate -= UpdateType;
        (tierProvider, levelProvider, typeProvider) = (null, null, null);
        while (overrideLevelLenses.TypedLenses.Count > 0) overrideLevelLenses.TypedLenses[^1].Finish();
        pool.Release(this);
    }

    void RefreshLevel()
    {
        if (levelProvider != null) UpdateLevel(levelProvider.CurrentLevel);
    }

    /// <summary>Provides pooled displays of an alien's stars, level and type.</summary>
    public sealed class Factory(Instantiator instantiator, PoolingService pool, Transform poolRoot)
        : PooledFactory<SelectionButtonInfoAlien>(instantiator, pool, poolRoot, Template, madeInAdvance: 10)
    {
        public SelectionButtonInfoAlien Create(ITierProvider tierProvider, ILevelProvider levelProvider, IAlienTypeProvider typeProvider, UIRect parent)
        {
            var info = Claim();
            info.Configure(tierProvider, levelProvider, typeProvider);
            return info.PlaceOn(parent);
        }
    }
}
