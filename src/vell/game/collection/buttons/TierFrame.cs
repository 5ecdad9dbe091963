namespace Vell.Game.Collection;

/// <summary>A card's frame in the colour of its star tier; it follows the button or slot above it, or is told the tier.</summary>
public sealed class TierFrame : Component
{
    [Authored] public Image Picture = null!;

    /// <summary>The frame of something without a tier, then those of tier 1 and up.</summary>
    [Authored] public List<Sprite> FrameSprites = [];

    ITierProvider? provider;

    public void ShowTier(int tier) => Picture.Sprite = FrameSprites[Math.Clamp(tier, 0, FrameSprites.Count - 1)];

    protected override void Activated()
    {
        provider = GetInParents<ITierProvider>();
        if (provider == null) return;
        provider.OnTierUpdate += ShowTier;
        if (provider is SelectionButton button) button.OnEquipStateChange += Darken;
        ShowTier(provider.CurrentTier);
    }

    protected override void Deactivated()
    {
        if (provider == null) return;
        provider.OnTierUpdate -= ShowTier;
        if (provider is SelectionButton button) button.OnEquipStateChange -= Darken;
    }

    void Darken(float light) => Picture.Color = new(light, light, light);
}
