namespace Kestra.Vantrel;

/// <summary>Adds nothing to <see cref="Component"/>, from which most components derive directly.</summary>
public class VantrelBehaviour : Component;

/// <summary>Not used by the game.</summary>
public static class VantrelBehaviourExtensions
{
    /// <summary>Does nothing: the container injects the fields before the first callback.</summary>
    public static void InjectFields(this Component component) { }
}
