using R3;

namespace Vell.Game.Menu;

/// <summary>A figure that can play animations by name.</summary>
public interface IAnimatableProp
{
    void PlayAnimation(string sequenceId);
}

/// <summary>Holds one figure at a time and tells who follows it which.</summary>
public abstract class PropContainerBase : Component
{
    public readonly record struct Avatar(SceneObject Object, IAnimatableProp Prop);

    readonly ReactiveProperty<Avatar?> avatar = new(null);

    /// <summary>The figure, beginning with the present one; null: there is none.</summary>
    public Observable<IAnimatableProp?> CurrentProp => avatar.Select(static shown => shown?.Prop);

    /// <summary>Takes the place of the present figure, which is destroyed.</summary>
    public void Activate(Avatar pair)
    {
        if (avatar.Value is { } old && old.Object.IsAlive()) old.Object.Destroy();
        avatar.Value = pair;
    }

    public void Deactivate()
    {
        if (avatar.Value is not { } old || !old.Object.IsAlive()) return;
        old.Object.Destroy();
        avatar.Value = null;
    }

    protected override void Destroyed() => avatar.Dispose();
}
