namespace Kestra.Vantrel.Util;

/// <summary>Told to the components of an object, and below it, that the game destroys.</summary>
public interface IGameplayDestroyed
{
    void OnGameplayDestroy();
}

public static class VantrelControlExtensions
{
    /// <summary>
    /// Destroys the object after its pooled parts have gone back to their pools. An object that is pooled itself only goes back.
    /// </summary>
    public static void GameplayDestroy(this SceneObject? sceneObject)
    {
        if (!sceneObject.IsAlive()) return;

        var pooled = VantrelListPool<VantrelPoolable>.Claim();
        sceneObject.GetAllInChildren(pooled, includeInactive: true);
        foreach (var part in pooled) part.Release();
        VantrelListPool<VantrelPoolable>.Release(pooled);
        if (sceneObject.Get<VantrelPoolable>() is { } self && self.Origin.IsAlive()) return;

        var listeners = VantrelListPool<IGameplayDestroyed>.Claim();
        sceneObject.GetAllInChildren(listeners, includeInactive: true);
        foreach (var listener in listeners) listener.OnGameplayDestroy();
        VantrelListPool<IGameplayDestroyed>.Release(listeners);

        sceneObject.Destroy();
    }
}
