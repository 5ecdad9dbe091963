using Kestra.Vantrel.Util;

namespace Vell.Game.Menu;

/// <summary>The number of new things of one kind, which a <see cref="BreadcrumbPanel"/> shows.</summary>
/// <param name="Avatar">The icon beside the number.</param>
public sealed record BreadcrumbListener(IDiscernibleValue<int> NewCount, Sprite Avatar);

/// <summary>A pooled row of icons for what is new, each with its number.</summary>
public sealed class BreadcrumbPanel : Component
{
    internal const string Template = "Prefabs/UI/BreadcrumbPanel";

    /// <summary>The first icon; the others are copies of it.</summary>
    [Authored] public BreadcrumbComp BreadcrumbComp = null!;

    [Inject] readonly PoolingService pool = null!;
    [Inject] readonly Instantiator instantiator = null!;

    readonly List<BreadcrumbComp> activeBreadcrumbs = [];
    IReadOnlyList<BreadcrumbListener> listeners = [];

    public void Configure(IReadOnlyList<BreadcrumbListener> listeners)
    {
        this.listeners = listeners;
        if (activeBreadcrumbs.Count == 0) activeBreadcrumbs.Add(BreadcrumbComp);
        while (activeBreadcrumbs.Count < listeners.Count) activeBreadcrumbs.Add(instantiator.Copy(BreadcrumbComp, Transform));
        for (int i = 0; i < listeners.Count; i++)
        {
            activeBreadcrumbs[i].Configure(listeners[i].Avatar);
            listeners[i].NewCount.OnValueChanged += UpdateComps;
        }
        UpdateComps();
    }

    /// <summary>Icons that are left over from an earlier use stay hidden.</summary>
    public void UpdateComps()
    {
        for (int i = 0; i < activeBreadcrumbs.Count; i++) activeBreadcrumbs[i].UpdateCount(i < listeners.Count ? listeners[i].NewCount.Current : 0);
    }

    public void ReturnToPool()
    {
        StopListening();
        pool.Release(this);
    }

    protected override void Destroyed() => StopListening();

    void StopListening()
    {
        foreach (var listener in listeners) listener.NewCount.OnValueChanged -= UpdateComps;
        listeners = [];
    }

    public sealed class Factory(Instantiator instantiator, PoolingService pool, Transform poolRoot)
        : PooledFactory<BreadcrumbPanel>(instantiator, pool, poolRoot, Template, madeInAdvance: 1)
    {
        public BreadcrumbPanel Create(Transform parent, IReadOnlyList<BreadcrumbListener> listeners)
        {
            var panel = Claim();
            panel.Transform.SetParent(parent, keepWorldPlace: false);
            panel.Transform.LocalScale = Vector3.One;
            panel.Configure(listeners);
            return panel;
        }
    }
}
