using Kestra.Vantrel.Util;

namespace Kestra.Vantrel;

public static class IInitializableExtensions
{
    /// <summary>Initialises everything on the object and below it, parents first.</summary>
    public static void InitializeChildren(this SceneObject sceneObject, bool includeInactive)
    {
        var behaviours = VantrelListPool<IInitializableBehaviour>.Claim();
        sceneObject.GetAllInChildren(behaviours, includeInactive);
        foreach (var behaviour in behaviours) behaviour.Initialize();
        VantrelListPool<IInitializableBehaviour>.Release(behaviours);
    }

    /// <summary>
    /// Prepares all active components on the object and below it for reuse. Initialises those that haven't been initialised yet.
    /// </summary>
    public static void ReinitializeChildren(this SceneObject sceneObject)
    {
        var behaviours = VantrelListPool<IInitializableBehaviour>.Claim();
        sceneObject.GetAllInChildren(behaviours);
        foreach (var behaviour in behaviours)
        {
            if (behaviour.IsInitialized && behaviour is IReinitializableBehaviour reinitializable) reinitializable.Reinitialize();
            else behaviour.Initialize();
        }
        VantrelListPool<IInitializableBehaviour>.Release(behaviours);
    }
}
