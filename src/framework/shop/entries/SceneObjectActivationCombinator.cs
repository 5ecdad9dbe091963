/*
 * Collects conditions for each object through Add until SubscribeAll turns them into subscriptions
 * that switch the objects. Clear only empties the collection; running subscriptions last until the
 * object returned by SubscribeAll is disposed of.
 */
using R3;

namespace Kestra.Vantrel;

/// <summary>Keeps objects active while any of their conditions holds. Not used by the game.</summary>
public sealed class SceneObjectActivationCombinator
{
    readonly OrderedDictionary<SceneObject, List<Observable<bool>>> conditions = [];

    /// <summary>An object without any condition is switched off.</summary>
    public void Add(SceneObject sceneObject, Observable<bool>? activate)
    {
        // Registers the object even without a condition, because SubscribeAll can only switch off
        // objects it finds here.
        if (!conditions.TryGetValue(sceneObject, out var objectConditions)) conditions.Add(sceneObject, objectConditions = []);
        if (activate != null) objectConditions.Add(activate);
    }

    public void Add(IEnumerable<SceneObject> sceneObjects, Observable<bool>? activate)
    {
        foreach (var sceneObject in sceneObjects) Add(sceneObject, activate);
    }

    public IDisposable SubscribeAll()
    {
        var subscriptions = new List<IDisposable>();
        foreach (var (sceneObject, objectConditions) in conditions)
        {
            // CombineLatest emits once each condition has a value. With false and true as the
            // latest values, the object is active.
            if (objectConditions.Count == 0) sceneObject.SetActive(false);
            else subscriptions.Add(Observable.CombineLatest(objectConditions).Subscribe(values => sceneObject.SetActive(values.Contains(true))));
        }
        return Disposable.Combine([.. subscriptions]);
    }

    public void Clear() => conditions.Clear();
}
