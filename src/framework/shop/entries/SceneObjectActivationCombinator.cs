using R3;

namespace Kestra.Vantrel;

/// <summary>Keeps objects active while any of their conditions holds.</summary>
public sealed class SceneObjectActivationCombinator
{
    readonly OrderedDictionary<SceneObject, List<Observable<bool>>> conditions = [];

    /// <summary>An object without any condition is switched off.</summary>
    public void Add(SceneObject go, Observable<bool>? activate)
    {
        if (!conditions.TryGetValue(go, out var all)) conditions.Add(go, all = []);
        if (activate != null) all.Add(activate);
    }

    public void Add(IEnumerable<SceneObject> gos, Observable<bool>? activate)
    {
        foreach (var go in gos) Add(go, activate);
    }

    public IDisposable SubscribeAll()
    {
        var subscriptions = new List<IDisposable>();
        foreach (var (go, all) in conditions)
        {
            if (all.Count == 0) go.SetActive(false);
            else subscriptions.Add(Observable.CombineLatest(all).Subscribe(values => go.SetActive(values.Contains(true))));
        }
        return Disposable.Combine([.. subscriptions]);
    }

    public void Clear() => conditions.Clear();
}
