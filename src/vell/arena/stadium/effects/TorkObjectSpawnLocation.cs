namespace Vell.Arena;

/// <summary>What a bout brings along for the views that show it.</summary>
/// <param name="TemplatesToSpawn">By the name of the <see cref="TorkObjectSpawnLocation.ObjectType"/> where each belongs.</param>
public sealed record TorkObjectSpawnInfo(IReadOnlyDictionary<string, SceneObject> TemplatesToSpawn);

/// <summary>Holds what the bout brings for this place, as long as the view shows it.</summary>
public sealed class TorkObjectSpawnLocation : Component, IBoutViewLifetimeListener
{
    public enum ObjectType
    {
        LeftTorkTop,
        LeftTorkCenter,
        LeftTorkBottom,
        RightTorkTop,
        RightTorkCenter,
        RightTorkBottom,
    }

    /// <summary>Null: the place itself.</summary>
    [Authored] public SceneObject? ParentOverride;
    [Authored] public ObjectType Type = ObjectType.LeftTorkBottom;

    [Inject] readonly Instantiator instantiator = null!;

    SceneObject? instance;

    public void BoutViewActivating(IBoutViewInfo info)
    {
        Remove();
        if (!info.Extras.TryResolve<TorkObjectSpawnInfo>(out var brought, optional: true)) return;
        if (!brought.TemplatesToSpawn.TryGetValue(Type.ToString(), out var template)) return;
        instance = instantiator.Copy(template, ParentOverride?.Transform ?? Transform);
        (instance.Transform.LocalPosition, instance.Transform.LocalScale) = (default, template.Transform.LossyScale);
    }

    public void BoutViewDeactivated(IBoutViewInfo info) => Remove();

    void Remove()
    {
        instance?.Destroy();
        instance = null;
    }
}
