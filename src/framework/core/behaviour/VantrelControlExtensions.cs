namespace Kestra.Vantrel.Util;

/// <summary>Notified when <see cref="VantrelControlExtensions.GameplayDestroy"/> destroys its object, or one above it.</summary>
public interface IGameplayDestroyed
{
    void OnGameplayDestroy();
}

public static class VantrelControlExtensions
{
    /// <summary>
    /// Destroys the object after returning its pooled parts to their pools. If the object itself is pooled, it is only returned.
    /// </summary>
    public static void GameplayDestroy(this SceneObject? sceneObject)
    {
        if (!sceneObject.IsAlive()) return;

        var pooledParts = VantrelListPool<VantrelPoolable>.Claim();
        sceneObject.GetAllInChildren(pooledParts, includeInactive: true);
        foreach (var part in pooledParts) part.Release();
        VantrelListPool<VantrelPoolable>.Release(pooledParts);
        if (sceneObject.Get<VantrelPoolable>() is { } poolable && poolable.Origin.IsAlive()) return;

        var listeners = VantrelListPool<IGameplayDestroyed>.Claim();
        sceneObject.GetAllInChildren(listeners, includeInactive: true);
        foreach (var listener in listeners) listener.OnGameplayDestroy();
        VantrelListPool<IGameplayDestroyed>.Release(listeners);

        sceneObject.Destroy();
    }
}
