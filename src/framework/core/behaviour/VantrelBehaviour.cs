namespace Kestra.Vantrel;

/// <summary>A plain component of the framework.</summary>
public class VantrelBehaviour : Component;

public static class VantrelBehaviourExtensions
{
    /// <summary>Does nothing: the container injects the fields before the first callback.</summary>
    public static void InjectFields(this Component component) { }
}
