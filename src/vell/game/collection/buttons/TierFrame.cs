namespace Vell.Game.Collection;

/// <summary>A card's frame in the colour of its star tier. It is darkened together with the card.</summary>
public sealed class TierFrame : StarTierListener
{
    [Authored] public Image Picture = null!;

    /// <summary>The frame for elements without a tier, followed by those for tier 1 and up.</summary>
    [Authored] public List<Sprite> FrameSprites = [];

    public override void ShowTier(int tier) => Picture.Sprite = FrameSprites[Math.Clamp(tier, 0, FrameSprites.Count - 1)];

    protected override void Activated()
    {
        base.Activated();
        if (Provider is SelectionButton button) button.OnEquipStateChange += SetBrightness;
    }

    protected override void Deactivated()
    {
        if (Provider is SelectionButton button) button.OnEquipStateChange -= SetBrightness;
        base.Deactivated();
    }

    void SetBrightness(float brightness) => Picture.Color = new(brightness, brightness, brightness);
}
