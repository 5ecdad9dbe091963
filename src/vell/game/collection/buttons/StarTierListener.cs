namespace Vell.Game.Collection;

/// <summary>Shows a star tier: that of the <see cref="ITierProvider"/> above it in the hierarchy, or one that is passed to <see cref="ShowTier"/>.</summary>
public abstract class StarTierListener : Component
{
    protected ITierProvider? Provider { get; private set; }

    /// <param name="tier">0 if there is none.</param>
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
