namespace Vell.Game.Scripting;

/// <summary>Activates one of several objects at random. The others stay as they are.</summary>
public sealed class OnActionActivateRandomSceneObject : VantrelInitializableBehaviour, IActionResponder
{
    [Authored] internal List<SceneObject?> Objects = [];

    /// <summary>Whether to avoid choosing the same object twice in a row.</summary>
    [Authored] internal bool preventPrevious;

    SceneObject? previous;

    public void DispatchEvent(IVantrelWrapper? extras)
    {
        var candidates = preventPrevious && previous.IsAlive() ? Objects.FindAll(candidate => candidate != previous) : Objects;
        if (candidates.Count == 0) return;
        var chosen = candidates[World.Random.Range(0, candidates.Count)];
        if (!chosen.IsAlive()) return;
        chosen.SetActive(true);
        previous = chosen;
    }
}
