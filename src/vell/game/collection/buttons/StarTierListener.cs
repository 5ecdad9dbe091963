namespace Vell.Game.Collection;

/// <summary>Shows a star tier: that of the button or slot above it, or one that it is told.</summary>
public abstract class StarTierListener : Component
{
    protected ITierProvider? Provider { get; private set; }

    /// <param name="tier">0: there is none.</param>
    public abstract void ShowTier(int tier);

    protected override void Activated()
    {
        Provider = GetInParents<ITierProvider>();
        if (Provider == null) return;
        Provider.OnTierUpdate += ShowTier;
        ShowTier(Provider.CurrentTier);
    }

    protected override void Deactivated()
    {
        if (Provider != null) Provider.OnTierUpdate -= ShowTier;
    }
}
