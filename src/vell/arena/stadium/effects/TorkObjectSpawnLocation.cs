namespace Vell.Arena;

/// <summary>Objects that a bout brings along for the views that show it.</summary>
/// <param name="TemplatesToSpawn">Templates by the name of the <see cref="TorkObjectSpawnLocation.ObjectType"/> where each belongs.</param>
public sealed record TorkObjectSpawnInfo(IReadOnlyDictionary<string, SceneObject> TemplatesToSpawn);

/// <summary>Holds the object that a bout brings for this place, as long as the view shows the bout.</summary>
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

    /// <summary>The parent of the object. Null to use this place itself.</summary>
    [Authored] public SceneObject? ParentOverride;
    [Authored] public ObjectType Type = ObjectType.LeftTorkBottom;

    [Inject] readonly Instantiator instantiator = null!;

    SceneObject? instance;

    public void BoutViewActivating(IBoutViewInfo info)
    {
        Remove();
        if (!info.Extras.TryResolve<TorkObjectSpawnInfo>(out var spawnInfo, optional: true)) return;
        if (!spawnInfo.TemplatesToSpawn.TryGetValue(Type.ToString(), out var template)) return;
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
